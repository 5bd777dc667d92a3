import type { LayerPanelProps } from '../panel-props';

/** The layers of the page. */
export function LayerPanel(_props: LayerPanelProps): null {
  return null;
}
