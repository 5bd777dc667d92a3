/*
 * Switches between the open board and Home. The board is mounted only while Home is hidden,
 * whereas Home stays mounted and learns from a flag whether to show.
 */
import { useEffect } from 'react';
import { useActiveBoardId, useIsHomeVisible } from '#core';
import { plimModule } from '#native/plim';
import { type InitialDataRef, useLinkedBoards } from '../accessors';
import { Home } from '../home';
import { DriveBoardEvents } from './drive-board-events';
import { OpenBoard } from './open-board';

/** The open board, and over it the boards to choose from. */
export function CanvasScreen({ initialDataRef }: { initialDataRef: InitialDataRef }) {
  const isHomeVisible = useIsHomeVisible();
  const isBoardOpen = useActiveBoardId() !== '';
  useLinkedBoards(initialDataRef);
  useEffect(() => plimModule.hideSplashAnimation(true), []);
  // Without an open board Home shows even when the state has it hidden.
  const isHomeShown = isHomeVisible || !isBoardOpen;
  return (
    <>
      <DriveBoardEvents />
      {!isHomeShown && <OpenBoard />}
      <Home isShown={isHomeShown} />
    </>
  );
}
