/** The stickers to choose from, beside the place that was tapped. */
export function StickerPicker(): null {
  return null;
}
