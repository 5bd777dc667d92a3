/*
 * Turns links into open boards by three ways: a link that arrives while the application runs, the
 * board or error left in `initialDataRef` by the start, and the landing channel and board in the
 * store. The first has its own effect and listens from mounting on; the other two wait for a guest
 * identifier. Failures of the first two end in `tellFailure`.
 */
import { useEffect } from 'react';
import { Linking } from 'react-native';
import { EventBus, Log, useMyGuestId, useSetActiveChannelId, useShallowEqualSelector } from '#core';
import { PadEventNames } from '../events';
import { T } from '../i18n';
import type { InitialDataRef } from '../root/initial-data';
import { parseAccessibleLink } from '../utils/parse-accessible-link';
import { useOnOpenBoard, useOnOpenBoardId } from './open-board';

/**
 * The text `no_permission` gets its own message; any other error gets the general one, and the log
 * keeps the error itself.
 */
function tellFailure(error: unknown): void {
  const text =
    error === 'no_permission'
      ? T('toast-link-open-failed-no-permission')
      : T('toast-link-open-failed');
  EventBus.default.emit(PadEventNames.SHOW_TOAST, { text });
  Log.info('Failed to open board by link: ', error);
}

/** Opens the boards that links lead to, those that the user signed in with and those that follow. */
export function useLinkedBoards(initialDataRef: InitialDataRef): void {
  const openBoard = useOnOpenBoard();
  const openBoardId = useOnOpenBoardId();
  const setActiveChannelId = useSetActiveChannelId();
  const myGuestId = useMyGuestId();
  const { landingChannelId, landingBoardId } = useShallowEqualSelector(
    ({ ui: { landingChannelId, landingBoardId } }) => ({ landingChannelId, landingBoardId }),
  );

  useEffect(() => {
    const subscription = Linking.addEventListener('url', ({ url }) => {
      const boardId = parseAccessibleLink(url);
      // Links that yield no board are passed over silently, as this listener receives every url
      // event.
      if (boardId) openBoardId({ boardId, onError: tellFailure });
    });
    return () => subscription.remove();
  }, [openBoardId]);

  useEffect(() => {
    // The live session shows the user on the board from the start.
    if (!myGuestId) return;
    const { openBoardInfo } = initialDataRef.current;
    // Emptied before use, because the effect runs again whenever a dependency changes and would
    // otherwise open the same board or repeat the same toast.
    initialDataRef.current.openBoardInfo = null;
    if (openBoardInfo && 'board' in openBoardInfo) openBoard(openBoardInfo.board);
    else if (openBoardInfo) tellFailure(openBoardInfo.error);

    if (!landingChannelId || !landingBoardId) return;
    // The channel is made active before the board in it is opened.
    setActiveChannelId(landingChannelId);
    openBoardId({ boardId: landingBoardId });
  }, [
    myGuestId,
    landingChannelId,
    landingBoardId,
    initialDataRef,
    openBoard,
    openBoardId,
    setActiveChannelId,
  ]);
}
