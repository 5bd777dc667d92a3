import type { MarkerPanelProps } from '../panel-props';

/** The comment threads of the board. */
export function CommentPanel(_props: MarkerPanelProps): null {
  return null;
}
