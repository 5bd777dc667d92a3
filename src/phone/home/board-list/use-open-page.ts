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
});

const useShowPage = makePerformer(({ dispatch }, pageId: string) => {
  if (router.isOpen('CanvasPage')) return;
  if (router.currentScene !== 'HomePage') {
    // The user has turned to something else meanwhile.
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
      showBoard(board, pageId);
      clearTimeout(opening.current);
      opening.current = setTimeout(() => {
        opening.current = undefined;
        showPage(pageId);
      }, PAUSE);
    },
  };
}
