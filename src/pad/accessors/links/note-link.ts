import { useCallback, useEffect, useState } from 'react';
import { isUnanswered } from '#common/network/unanswered';
import { Log, untilAnswered } from '#core';
import { T } from '../../i18n';
import { showToast, useIsModalOpen, useOnlyNewest } from '../../kit';
import { type OpeningAnswer, useOnOpenBoard } from '../open-board';
import { useIsHomeShown } from '../state/interface';

function tellFailure(error: unknown): void {
  const text =
    error === 'no_permission'
      ? T('toast-link-open-failed-no-permission')
      : T('toast-link-open-failed');
  showToast(text);
  Log.info('Failed to open board by link: ', error);
}

type Question = () => Promise<OpeningAnswer>;

/**
 * Takes note that a link is followed, and gives back what tells the user of its failure. If the service
 * had no answer, the board opens once there is one: for whom has not left the home meanwhile nor followed
 * another link, and beneath no dialog.
 */
export function useNoteLink(): (ask: Question) => (error: unknown) => void {
  const [missed, setMissed] = useState<{ ask: Question }>();
  const isHomeShown = useIsHomeShown();
  const isCovered = useIsModalOpen();
  const noteQuestion = useOnlyNewest(isHomeShown);
  const openBoard = useOnOpenBoard();

  useEffect(() => {
    if (!isHomeShown) setMissed(undefined);
    if (!isHomeShown || isCovered || !missed) return;
    let isWanted = true;
    const open = async () => {
      const answer = await untilAnswered(missed.ask, () => isWanted, 1);
      if (!isWanted) return;
      setMissed(undefined);
      if (answer?.board) openBoard(answer.board);
      else if (answer) tellFailure(answer.state);
    };
    void open();
    return () => {
      isWanted = false;
    };
  }, [missed, isHomeShown, isCovered, openBoard]);

  return useCallback(
    (ask) => {
      setMissed(undefined);
      const counts = noteQuestion();
      return (error) => {
        tellFailure(error);
        if (counts() && isUnanswered(error)) setMissed({ ask });
      };
    },
    [noteQuestion],
  );
}
