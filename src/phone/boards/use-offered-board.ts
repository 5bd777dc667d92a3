import {
  actions,
  type BoardInfo,
  EventBus,
  getApi,
  isTrashChannel,
  Log,
  makePerformer,
  useAppDispatch,
  usePersonalTeam,
} from '#core';
import { PhoneEventNames, useOnOpenBoardId, useSetActiveTeamId } from '../accessors';
import { T } from '../i18n';
import { showToast, useOnlyNewest } from '../kit';
import { router } from '../router';
import { showSharedBoard } from './show-shared-board';

const KEY = 'OpenBoardAlert';

/** Closing the alert and opening the canvas are one step, so that the home never shows in between. */
const showInPlaceOfAlert = () => {
  router.pop(KEY);
  showSharedBoard();
};

const closeAsDeleted = () => {
  showToast(T('toast-board-deleted'));
  router.pop(KEY);
};

/** What can be done with a board that was found outside the lists of the home. */
export function useOfferedBoard(board: BoardInfo, byQRCode: boolean) {
  const dispatch = useAppDispatch();
  const noteQuestion = useOnlyNewest();
  const openLinked = useOpenLinked();
  const openScanned = useOpenScanned();
  const takeBackIfDeleted = useTakeBackIfDeleted();
  return {
    async open() {
      if (board.isDeleted) closeAsDeleted();
      else await (byQRCode ? openScanned : openLinked)(board, noteQuestion());
    },
    cancel() {
      router.pop(KEY);
      if (board.isDeleted) {
        showToast(T('toast-board-deleted'));
        return;
      }
      dispatch(actions.channel.addBoards([board]));
      takeBackIfDeleted(board);
      // An open canvas would turn to the board that the user has just declined.
      if (router.currentScene === 'HomePage') dispatch(actions.channel.setActiveBoard(board));
    },
  };
}

/** Others may have deleted the board while it was offered. */
const useTakeBackIfDeleted = makePerformer(
  async ({ dispatch, getState }, { boardId }: BoardInfo): Promise<void> => {
    try {
      const [board] = (await getApi().getBoardByIds({ boardIds: [boardId] })).boards;
      const isGone = !board || board.isDeleted;
      if (!isGone || isTrashChannel(getState().channel.activeChannelId)) return;
      dispatch(actions.channel.deleteBoards([boardId]));
      showToast(T('toast-board-deleted'));
    } catch (error) {
      Log.info('A declined board could not be looked up: ', error);
    }
  },
);

function useOpenLinked() {
  const openBoardId = useOnOpenBoardId();
  return ({ boardId }: BoardInfo, isWanted: () => boolean) =>
    openBoardId({
      boardId,
      isWanted,
      onSuccess: showInPlaceOfAlert,
      onError(reason) {
        // A text is the service's word that the board can't be opened. All else may pass.
        if (typeof reason === 'string') closeAsDeleted();
        else showToast(T('MoreAlert', { id: 'GetFailed' }));
      },
    });
}

/** The service has already opened the board for the user who scanned its code. */
function useOpenScanned() {
  const dispatch = useAppDispatch();
  const setActiveTeamId = useSetActiveTeamId();
  const personalTeam = usePersonalTeam();
  return async (board: BoardInfo, isWanted: () => boolean) => {
    if (!board.isOwner) {
      if (personalTeam) setActiveTeamId(personalTeam.teamId);
      EventBus.default.emit(PhoneEventNames.SHARED_WITH_ME);
    }
    dispatch(actions.channel.setActiveBoard(board));
    try {
      const { pages } = await getApi().listPages({ boardId: board.boardId });
      if (!isWanted()) return;
      dispatch(actions.quill.setPages(pages, pages[0]?.pageId));
      showInPlaceOfAlert();
    } catch (error) {
      Log.info('The pages of a scanned board could not be listed: ', error);
    }
  };
}
