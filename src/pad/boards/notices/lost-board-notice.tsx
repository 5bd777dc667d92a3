import { useEffect, useState } from 'react';
import { actions, IdleBoard, makePerformer, useActiveBoardId } from '#core';
import { useAuthState } from '../../accessors';
import { DoubleConfirm, FastModal } from '../../kit';

const useGoHome = makePerformer(({ dispatch }) => {
  dispatch(actions.ui.setHomeVisible(true));
  dispatch(actions.channel.setActiveBoard(IdleBoard));
});

/** Whether a notice is shown. It says nothing to the next person who signs in, nor of the next board. */
export function useNotice() {
  const { userId } = useAuthState();
  const [isShown, setIsShown] = useState(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another user hides it
  useEffect(() => setIsShown(false), [userId]);
  const boardId = useActiveBoardId();
  useEffect(() => {
    if (boardId) setIsShown(false);
  }, [boardId]);
  return { isShown, show: () => setIsShown(true), hide: () => setIsShown(false) };
}

interface LostBoardNoticeProps {
  notice: { isShown: boolean; hide?: () => void };
  title: string;
  info: string;
  positiveText: string;
}

/** The open board can't be used any more, so that only the way home is left. */
export function LostBoardNotice({ notice, ...texts }: LostBoardNoticeProps) {
  const goHome = useGoHome();
  return (
    <FastModal visible={notice.isShown} animationType="slide" withBackgroundClose={false}>
      <DoubleConfirm
        {...texts}
        withClose={false}
        positiveCallback={goHome}
        onRequestClose={notice.hide}
      />
    </FastModal>
  );
}
