import { useEffect, useRef } from 'react';
import { actions, type BoardInfo, CanvasModes, makePerformer, type PageInfo } from '#core';
import { canvasModule } from '#native/canvas/module';
import { orientationModule } from '#native/orientation';
import { router } from '../../router';

/** Milliseconds that a board gets to become the active one before its canvas shows. */
const PAUSE = 500;

const useShowBoard = makePerformer(({ dispatch, getState }, board: BoardInfo, pageId: string) => {
  const { activeChannelId: channelId, activeBoard } = getState().channel;
  const { boardId } = board;
  canvasModule.setAnnotationViewState(false, false);
  dispatch(actions.quill.setCanvasMode(CanvasModes.NONE));
  // Only a board whose pages are loaded now takes the place to land at; it would stay, and be used later.
  if (boardId === activeBoard.boardId) dispatch(actions.ui.clearLandingInfo());
  else dispatch(actions.ui.setLandingInfo({ channelId, boardId, pageId }));
  dispatch(actions.channel.setActiveBoard(board));
  orientationModule.unlockAllOrientations();
  /** Whether the user has turned to nothing else meanwhile. */
  return () => {
    const { channel } = getState();
    const isShown =
      channel.activeBoard.boardId === boardId && channel.activeChannelId === channelId;
    return isShown && router.currentScene === 'HomePage';
  };
});

const useShowPage = makePerformer(({ dispatch }, pageId: string, isWanted: () => boolean) => {
  if (router.isOpen('CanvasPage')) return;
  if (!isWanted()) {
    orientationModule.lockToPortrait();
    return;
  }
  dispatch(actions.quill.setActivePageId(pageId));
  router.push('CanvasPage');
});

/** Opens a page of the board on the canvas. */
export function useOpenPage(board: BoardInfo) {
  const showBoard = useShowBoard();
  const showPage = useShowPage();
  const opening = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(opening.current), []);

  return {
    isOpening: () => opening.current !== undefined,
    openPage({ pageId }: Pick<PageInfo, 'pageId'>) {
      const isWanted = showBoard(board, pageId);
      clearTimeout(opening.current);
      opening.current = setTimeout(() => {
        opening.current = undefined;
        showPage(pageId, isWanted);
      }, PAUSE);
    },
  };
}
