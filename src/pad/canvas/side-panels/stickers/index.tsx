import type { MarkerPanelProps } from '../panel-props';

/** The stickers of the board. */
export function StickerPanel(_props: MarkerPanelProps): null {
  return null;
}
