import { useEffect, useRef } from 'react';
import {
  type AppState,
  AsyncStates,
  actions,
  type BoardInfo,
  BoardPermissions,
  CanvasModes,
  type ChannelInfo,
  getActiveBoardPermission,
  getActiveChannel,
  IdleBoard,
  isFolderChannel,
  isStarredChannel,
  isTrashChannel,
  makePerformer,
  makeReader,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { orientationModule } from '#native/orientation';
import { useBoards } from '../accessors';
import { T } from '../i18n';
import { closeUnasked, SCREEN, showToast } from '../kit';
import { router, useCurrentScene } from '../router';

const KEY = 'CanvasPage';

/** Ends comment mode with all that belongs to it. The canvas may turn with the device again. */
export const useLeaveCommentMode = makePerformer(({ dispatch }) => {
  canvasModule.cleanPendingComment();
  canvasModule.cleanActiveAnnotation();
  canvasModule.setAnnotationViewState(false, false);
  dispatch(actions.quill.setCanvasMode(CanvasModes.NONE));
  orientationModule.unlockAllOrientations();
});

/** Goes back to the home, unless something lies above the canvas. */
export const useLeaveCanvas = makePerformer(({ dispatch }, isShared: boolean) => {
  if (router.currentScene !== KEY) return;
  orientationModule.lockToPortrait();
  canvasModule.setAnnotationViewState(false, false);
  dispatch(actions.quill.setCanvasMode(CanvasModes.NONE));
  if (isShared) dispatch(actions.channel.setActiveBoard(IdleBoard));
  router.pop(KEY);
});

/** A board also leaves its list when its star is taken, or when it is moved or restored. */
function wasTakenAway(board: BoardInfo, channel: ChannelInfo | undefined): boolean {
  if (isStarredChannel(channel?.channelId)) return !board.isStarred;
  if (isTrashChannel(channel?.channelId)) return !board.isDeleted;
  return isFolderChannel(channel) && (board.folderId ?? '') !== channel?.channelId;
}

/** While that can't be known, there is no answer. */
function isBoardGone(state: AppState, isShared: boolean): boolean | undefined {
  const { activeBoard, boards, boardsState, channelsState, isListUnknown } = state.channel;
  if (state.auth.asyncState !== AsyncStates.DONE) return false;
  if (!activeBoard.boardId) return true;
  if (!isShared) {
    // A list that could not be read tells nothing.
    if (isListUnknown || boardsState !== AsyncStates.DONE) return false;
    if (boards.some(({ boardId }) => boardId === activeBoard.boardId)) return false;
    if (!wasTakenAway(activeBoard, getActiveChannel(state))) return true;
  }
  const isClosed = getActiveBoardPermission(state) === BoardPermissions.NONE;
  // It may be open to the user by a folder that is still being listed.
  return isClosed && channelsState === AsyncStates.PENDING ? undefined : isClosed;
}

const useIsBoardGone = makeReader(isBoardGone);

/** Leaves the canvas when its board is deleted, or closed to the user. */
export function useLeaveWithBoard(isShared: boolean): void {
  const isGone = useIsBoardGone(isShared);
  const isOnTop = useCurrentScene() === KEY;
  const leave = useLeaveCanvas();
  const { boardId } = useBoards().activeBoard;
  const lastThere = useRef('');
  useEffect(() => {
    if (isGone === false) lastThere.current = boardId;
    // The folder through which a linked board is shared may become known after it.
    const isNew = isShared && boardId !== '' && boardId !== lastThere.current;
    if (!isGone || !isOnTop || !lastThere.current || isNew) return;
    showToast(T('board-delete'));
    closeUnasked(SCREEN, () => leave(isShared));
  }, [boardId, isGone, isOnTop, isShared, leave]);
}
