import { useEffect, useRef, useState } from 'react';
import { useSteadyTries } from '#common/network/steady-tries';
import {
  actions,
  type BoardInfo,
  getApi,
  IdleBoard,
  type PageInfo,
  untilAnswered,
  useAppDispatch,
  useMissingPages,
} from '#core';
import { useBoards, usePages } from '../../accessors';
import { whileWanted } from '../../kit';
import { useCurrentScene } from '../../router';

const none: readonly PageInfo[] = [];

/**
 * The board whose pages the home shows. It follows the board that is active elsewhere, and the user's
 * taps; beneath other pages of the phone it leaves everything as it is.
 */
export function useSelectedBoard() {
  const dispatch = useAppDispatch();
  const { boards, activeBoard } = useBoards();
  const isHome = useCurrentScene() === 'HomePage';
  const [selectedBoard, setSelected] = useState<BoardInfo>(activeBoard);
  const selected = boards.find(({ boardId }) => boardId === selectedBoard.boardId) ?? selectedBoard;

  const followed = useRef('');
  useEffect(() => {
    if (!isHome) return;
    const listed = (id: string) => boards.find(({ boardId }) => boardId === id);
    const active = listed(activeBoard.boardId);
    const isNews = activeBoard.boardId !== followed.current;
    followed.current = activeBoard.boardId;
    if (isNews && active) {
      setSelected(active);
    } else if (!listed(selectedBoard.boardId)) {
      const [first] = boards;
      setSelected(first ?? IdleBoard);
      const next = first?.boardId ?? '';
      if (next !== activeBoard.boardId) dispatch(actions.channel.setActiveBoard(first));
    }
  }, [isHome, boards, activeBoard.boardId, selectedBoard.boardId, dispatch]);

  const { pages, areUnknown, listPagesAgain } = usePagesOf(selected);
  const select = (board: BoardInfo) => {
    setSelected(board);
    listPagesAgain(board);
  };
  return { selected, pages, arePagesUnknown: areUnknown, select };
}

/**
 * The pages of the active board stand in the state; those of another one are kept here. Users may tap a
 * board again whose pages have not come yet.
 */
function usePagesOf({ boardId, pageCount, thumbnailUrlV2 }: BoardInfo) {
  const dispatch = useAppDispatch();
  const { activeBoard } = useBoards();
  const activePages = usePages().pages;
  const isActive = boardId === activeBoard.boardId;
  const [others, setOthers] = useState<{ boardId: string; pages: readonly PageInfo[] }>();
  const [request, setRequest] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: of another board, only its record tells of changes
  useEffect(() => {
    if (isActive || !boardId) return;
    return whileWanted((isWanted) => {
      untilAnswered(() => getApi().listPages({ boardId }), isWanted).then(
        (answer) => answer && setOthers({ boardId, pages: answer.pages }),
      );
    });
  }, [isActive, boardId, request, pageCount, thumbnailUrlV2]);

  const missing = useMissingPages();
  useSteadyTries(isActive && missing === 'failed', () =>
    dispatch(actions.channel.sagaLoadPages(activeBoard)),
  );
  const listPagesAgain = (board: BoardInfo) => {
    if (board.boardId === activeBoard.boardId) dispatch(actions.channel.sagaLoadPages(board));
    else setRequest(request + 1);
  };
  if (isActive) return { pages: activePages, areUnknown: missing !== undefined, listPagesAgain };
  const own = others?.boardId === boardId ? others.pages : undefined;
  return { pages: own ?? none, areUnknown: own === undefined, listPagesAgain };
}
