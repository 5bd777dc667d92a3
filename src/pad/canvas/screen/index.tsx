import { useEffect } from 'react';
import { useActiveBoardId, useIsHomeVisible } from '#core';
import { plimModule } from '#native/plim';
import { type InitialDataRef, useLinkedBoards } from '../../accessors';
import { Home } from '../../home';
import { CanvasLayer } from './canvas-layer';
import { DriveBoardEvents } from './drive-board-events';

/** The open board, and over it the boards to choose from. */
export function CanvasScreen({ initialDataRef }: { initialDataRef: InitialDataRef }) {
  useLinkedBoards(initialDataRef);
  useEffect(() => plimModule.hideSplashAnimation(true), []);
  return (
    <>
      <DriveBoardEvents />
      <CanvasLayer />
      <HomeLayer />
    </>
  );
}

function HomeLayer() {
  const isHomeVisible = useIsHomeVisible();
  const isBoardOpen = useActiveBoardId() !== '';
  return <Home isShown={isHomeVisible || !isBoardOpen} />;
}
