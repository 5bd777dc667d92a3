import type { RefObject } from 'react';
import { useFollowedViewport } from '#common/canvas/followed-viewport';
import type { LoadedPage } from '#common/canvas/loaded-page';
import type { CanvasViewCommands } from '#native/canvas/view';
import { PadEventNames, useSidePanelState, type ZoomCommand } from '../../../accessors';
import { useBusEvent, usePadResponsiveLayout } from '../../../kit';
import { useActiveFrameInView } from './active-frame';

export type CanvasViewRef = RefObject<CanvasViewCommands | null>;

function execute(view: CanvasViewCommands | null, command: ZoomCommand): void {
  const { zoomScale, zoomCommand, animated = true } = command;
  if (zoomScale) view?.setZoomScale({ zoomScale, animated });
  else if (zoomCommand) view?.executeZoomCommand({ zoomCommand, animated });
}

/** Changes with the part of the window that no panel takes from the canvas. */
function useRoom(): string {
  const { canvasWidth, windowHeight } = usePadResponsiveLayout();
  const { sidePanelPosition } = useSidePanelState();
  return `${canvasWidth} ${windowHeight} ${sidePanelPosition}`;
}

export interface CameraProps {
  view: CanvasViewRef;
  /** Nothing while a page is on its way. */
  loadedPage: LoadedPage | undefined;
}

/** Lets the canvas look where the user wants to, or whom they follow, or the presentation. */
export function Camera({ view, loadedPage }: CameraProps): null {
  const room = useRoom();
  useBusEvent(PadEventNames.ZOOM_COMMAND_EVENT, (command) => execute(view.current, command));
  useFollowedViewport(loadedPage, (viewport) => view.current?.setCanvasViewport(viewport), room);
  useActiveFrameInView({ view, loadedPage }, room);
  return null;
}
