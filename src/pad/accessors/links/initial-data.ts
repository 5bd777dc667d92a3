import type { RefObject } from 'react';
import type { BoardInfo } from '#core';

/** What the application was started for, handed on from screen to screen. */
export interface InitialData {
  /** The link that started the application; the sign-in screen takes it. */
  url: string | null;
  /** What the canvas screen opens, or reports as failed, once somebody is signed in. */
  openBoardInfo: { board: BoardInfo } | { error: unknown; boardId: string } | null;
}

export type InitialDataRef = RefObject<InitialData>;
