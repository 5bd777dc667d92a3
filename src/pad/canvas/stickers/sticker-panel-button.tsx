/** Opens and closes the panel of stickers, from the top bar. */
export function StickerPanelButton(): null {
  return null;
}
