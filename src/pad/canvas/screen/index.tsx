import { useActiveBoardId, useIsHomeVisible } from '#core';
import { type InitialDataRef, useLinkedBoards } from '../../accessors';
import { Home } from '../../home';
import { CanvasLayer } from './canvas-layer';
import { DriveBoardEvents } from './drive-board-events';
import { useHomeVisits } from './home-visits';
import { useLaunchSplash } from './launch-splash';

/** The open board, and over it the boards to choose from. */
export function CanvasScreen({ initialDataRef }: { initialDataRef: InitialDataRef }) {
  return (
    <>
      <ScreenWork initialDataRef={initialDataRef} />
      <DriveBoardEvents />
      <CanvasLayer />
      <HomeLayer />
    </>
  );
}

/** Stands apart, so that what it follows draws nothing anew. */
function ScreenWork({ initialDataRef }: { initialDataRef: InitialDataRef }): null {
  useHomeVisits();
  useLinkedBoards(initialDataRef);
  useLaunchSplash();
  return null;
}

/** Without an open board there is nothing else to see. */
function HomeLayer() {
  const isHomeVisible = useIsHomeVisible();
  const isBoardOpen = useActiveBoardId() !== '';
  return <Home isShown={isHomeVisible || !isBoardOpen} />;
}
