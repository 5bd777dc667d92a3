import type { PagePanelProps } from '../panel-props';

/** The pages of the board. */
export function PagePanel(_props: PagePanelProps): null {
  return null;
}
