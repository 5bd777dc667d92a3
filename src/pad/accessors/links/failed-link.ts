import { useCallback, useEffect, useState } from 'react';
import { isLostSignIn, isUnanswered, Log, untilAnswered } from '#core';
import { T } from '../../i18n';
import { showToast, useIsModalOpen, whileWanted } from '../../kit';
import { type OpeningAnswer, useOnOpenBoard } from '../open-board';
import { useIsHomeShown } from '../state/interface';

function tellFailure(error: unknown): void {
  if (isLostSignIn(error)) return;
  const text =
    error === 'no_permission'
      ? T('toast-link-open-failed-no-permission')
      : T('toast-link-open-failed');
  showToast(text);
  Log.info('Failed to open board by link: ', error);
}

interface FollowedLink {
  ask: () => Promise<OpeningAnswer>;
  isWanted: () => boolean;
}

/**
 * The function given back tells the user that a link has failed. If the service had no answer, the board
 * opens once there is one: for whom has not left the home meanwhile nor asked for another board, and
 * beneath no dialog.
 */
export function useFailedLink(): (error: unknown, link: FollowedLink) => void {
  const [missed, setMissed] = useState<FollowedLink>();
  const isHomeShown = useIsHomeShown();
  const isCovered = useIsModalOpen();
  const openBoard = useOnOpenBoard();

  useEffect(() => {
    if (!isHomeShown) setMissed(undefined);
    if (!isHomeShown || isCovered || !missed) return;
    return whileWanted((isWanted) => {
      const open = async () => {
        const answer = await untilAnswered(missed.ask, () => isWanted() && missed.isWanted(), 1);
        if (!isWanted()) return;
        setMissed(undefined);
        if (answer?.board) openBoard(answer.board);
        else if (answer) tellFailure(answer.state);
      };
      void open();
    });
  }, [missed, isHomeShown, isCovered, openBoard]);

  return useCallback((error, link) => {
    tellFailure(error);
    if (link.isWanted() && isUnanswered(error)) setMissed(link);
  }, []);
}
