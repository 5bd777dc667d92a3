import type { PagePanelProps } from '../panel-props';

/** The frames that a presentation goes through. */
export function PresentationPanel(_props: PagePanelProps): null {
  return null;
}
