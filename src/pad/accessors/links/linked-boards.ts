import { useEffect, useState } from 'react';
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { useIncomingLinks } from '#common/links/use-incoming-links';
import { getApi, useMyGuestId, useSetActiveChannelId, useShallowEqualSelector } from '#core';
import {
  askForStartBoard,
  noteWish,
  useOnOpenBoard,
  useOnOpenBoardId,
  useUncoverBoard,
} from '../open-board';
import { useIsSessionSettled } from '../session-settled';
import { useFailedLink } from './failed-link';
import type { InitialDataRef } from './initial-data';

/** Opens the boards that links lead to, those that the user signed in with and those that follow. */
export function useLinkedBoards(initialDataRef: InitialDataRef): void {
  const openBoard = useOnOpenBoard();
  const openBoardId = useOnOpenBoardId();
  const failLink = useFailedLink();
  const [isStartWanted] = useState(noteWish);
  const uncoverBoard = useUncoverBoard();
  const setActiveChannelId = useSetActiveChannelId();
  const isSettled = useIsSessionSettled();
  const myGuestId = useMyGuestId();
  const { landingChannelId, landingBoardId, hasLanded } = useShallowEqualSelector(
    ({ ui: { landingChannelId, landingBoardId }, channel: { activeBoard } }) => ({
      landingChannelId,
      landingBoardId,
      hasLanded:
        Boolean(landingChannelId && landingBoardId) && activeBoard.boardId === landingBoardId,
    }),
  );

  useIncomingLinks((link) => {
    const boardId = parseAccessibleLink(link);
    if (!boardId) return;
    const ask = () => getApi().openBoardByIdWithoutRelation(boardId);
    openBoardId({ boardId, onError: (error, isWanted) => failLink(error, { ask, isWanted }) });
  });

  useEffect(() => {
    // The live session shows the user on the board from the start. Who has seen the home goes on there.
    if (!isSettled) return;
    const { openBoardInfo } = initialDataRef.current;
    initialDataRef.current.openBoardInfo = null;
    if (!openBoardInfo) return;
    if ('board' in openBoardInfo) {
      if (isStartWanted()) openBoard(openBoardInfo.board);
      return;
    }
    const { error, boardId } = openBoardInfo;
    failLink(error, { ask: () => askForStartBoard(boardId), isWanted: isStartWanted });
  }, [isSettled, initialDataRef, openBoard, failLink, isStartWanted]);

  useEffect(() => {
    if (!myGuestId || !landingChannelId || !landingBoardId) return;
    setActiveChannelId(landingChannelId);
    openBoardId({ boardId: landingBoardId });
  }, [myGuestId, landingChannelId, landingBoardId, openBoardId, setActiveChannelId]);

  // The list may open it before the live session is there; once its pages come, nothing leads there.
  useEffect(() => {
    if (hasLanded) uncoverBoard();
  }, [hasLanded, uncoverBoard]);
}
