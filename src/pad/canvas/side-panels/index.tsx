import type { SidePanelPositions } from '#core';

/** The panel that is open on one side of the canvas. */
export function SidePanel(_props: { position: SidePanelPositions }): null {
  return null;
}
