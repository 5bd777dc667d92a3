/*
 * Builds one table of everything that can be done with a single board, so that menus, bars and
 * keys share the same conditions and the same work. Each entry pairs a condition, put together
 * from small predicates over the state and the board, with a function that runs it. Listing walks
 * fixed groups of identifiers and keeps those whose condition holds; running looks the entry up by
 * its identifier. Deletions ask for confirmation first, apart from the one offered in the list of
 * shared boards, and moving out asks only when others are concerned.
 */
import {
  type AppState,
  actions,
  activeTeamFolders,
  type BoardInfo,
  BoardPermissions,
  boardTypes,
  getBoardPermission,
  isRecentChannel,
  isSharedChannel,
  makePerformer,
  makeReader,
  mayMoveBoard,
  mayMoveBoardOut,
  type Performing,
} from '#core';
import { openBoard } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import * as icons from '../../kit/icons';
import { confirmDeletion, confirmMove } from '../notices';
import { deleteBoards, deleteTemplates } from './delete-boards';
import { duplicateBoard, duplicateTemplate } from './duplicate-board';
import { doesMoveConcernOthers, findFolderOf, moveOutOfFolder } from './move-boards';
import { recoverBoards } from './recover-boards';
import { starBoard } from './star-board';
import { withAccount } from './with-account';

/** Something that can be done with one board, wherever it is offered: in menus, bars or by keys. */
export interface BoardAction {
  Icon: icons.IconView;
  isDestructive?: boolean;
  /** Whether it is there for this board, where the user is. */
  isOffered(state: AppState, board: BoardInfo): boolean;
  /**
   * Does not check `isOffered` itself, so whoever calls it must have done so for the same board.
   */
  run(store: Performing, board: BoardInfo): void;
}

type Condition = BoardAction['isOffered'];

/**
 * With `isUsual` and `isInTrash` this splits boards into three kinds that never overlap. Deletion
 * outweighs the type: a deleted template counts as being in the trash, not as a template.
 */
const isTemplate: Condition = (_, { boardType, isDeleted }) =>
  boardType === boardTypes.TEMPLATE && !isDeleted;
const isUsual: Condition = (state, board) => !board.isDeleted && !isTemplate(state, board);
const isInTrash: Condition = (_, { isDeleted }) => isDeleted;
const isOwned: Condition = (_, { isOwner }) => isOwner;
/**
 * Depends on the teams, the channels and the type of user as well as on the board, so the answer
 * may change while the board stays the same.
 */
const isWritable: Condition = ({ team, channel, auth }, board) =>
  getBoardPermission(board, team.teams, channel.channels, auth.result?.user.userType) ===
  BoardPermissions.WRITE;

/** The recent boards come from everywhere, so that only owning one says enough. */
const isRecentOr =
  (isAllowed: Condition): Condition =>
  (state, board) =>
    isRecentChannel(state.channel.activeChannelId) ? board.isOwner : isAllowed(state, board);

/**
 * Stops at the first condition that fails, so the kind of board is put first and the costlier
 * questions after it. Without conditions it would hold for every board.
 */
const all =
  (...conditions: Condition[]): Condition =>
  (state, board) =>
    conditions.every((holds) => holds(state, board));

const idsOf = ({ boardId }: BoardInfo) => [boardId];

const rename = withAccount(({ dispatch }, board: BoardInfo) => {
  dispatch(actions.ui.setNameBoardModal(true, board));
});

/**
 * The dialog is given no board: it works on the selection, which therefore has to be set before it
 * opens. `moveBoards` empties the selection again.
 */
const move = withAccount(({ dispatch, getState }, board: BoardInfo) => {
  // Checked on running rather than in `isOffered`, so a team without folders still sees the action
  // and is told why nothing opens.
  if (activeTeamFolders(getState()).length === 0) {
    showToast(T('toast-no-folder'));
    return;
  }
  dispatch(actions.channel.setSelectedBoardIds(idsOf(board)));
  dispatch(actions.ui.setMoveBoardsModal(true));
});

/**
 * Asks first only if people who share the folder are affected. The identifiers are looked up again
 * once the user confirms, so a board that is no longer known by then is passed over.
 */
function moveOut(store: Performing, board: BoardInfo): void {
  const boards = [board];
  const onConfirm = () => withAccount(moveOutOfFolder)(store, idsOf(board));
  const state = store.getState();
  if (!doesMoveConcernOthers(state, boards)) onConfirm();
  else confirmMove({ from: findFolderOf(state, boards), boards, onConfirm });
}

const remove = (store: Performing, board: BoardInfo) => withAccount(deleteBoards)(store, [board]);

/**
 * Serves both `delete` and `hardDelete`: `deleteBoards` tells them apart by the list that is open
 * when the user confirms.
 */
const removeWhenConfirmed = (store: Performing, board: BoardInfo) =>
  confirmDeletion({ boards: [board], onConfirm: () => remove(store, board) });

/** By their identifiers, which tests of the running application find the controls by. */
export const boardActions = {
  star: {
    Icon: icons.StarDynamicSvg,
    isOffered: all(isUsual, (_, { isStarred }) => !isStarred),
    run: starBoard,
  },
  unstar: {
    Icon: icons.UnstarDynamicSvg,
    isOffered: all(isUsual, (_, { isStarred }) => isStarred),
    run: starBoard,
  },
  move: {
    Icon: icons.MoveDynamicSvg,
    isOffered: all(isUsual, isRecentOr(mayMoveBoard)),
    run: move,
  },
  moveOut: {
    Icon: icons.MoveOutDynamicSvg,
    isOffered: all(isUsual, isRecentOr(mayMoveBoardOut)),
    run: moveOut,
  },
  duplicate: {
    Icon: icons.DuplicateDynamicSvg,
    isOffered: isUsual,
    run: (store, { boardId }) => withAccount(duplicateBoard)(store, boardId),
  },
  rename: { Icon: icons.RenameDynamicSvg, isOffered: all(isUsual, isWritable), run: rename },
  delete: {
    Icon: icons.DeleteDynamicSvg,
    isDestructive: true,
    isOffered: all(isUsual, isOwned),
    run: removeWhenConfirmed,
  },
  /** From the list of what others share. */
  remove: {
    Icon: icons.LeaveDynamicSvg,
    isDestructive: true,
    isOffered: all(isUsual, ({ channel }) => isSharedChannel(channel.activeChannelId)),
    run: remove,
  },

  restore: {
    Icon: icons.RestoreDynamicSvg,
    isOffered: isInTrash,
    run: (store, board) => recoverBoards(store, idsOf(board)),
  },
  hardDelete: {
    Icon: icons.DeleteDynamicSvg,
    isDestructive: true,
    isOffered: isInTrash,
    run: removeWhenConfirmed,
  },

  previewTemplate: {
    Icon: icons.PreviewDynamicSvg,
    isOffered: isTemplate,
    run: ({ dispatch }, { boardId }) => dispatch(actions.ui.setTemplatePreviewModal(true, boardId)),
  },
  renameTemplate: {
    Icon: icons.RenameDynamicSvg,
    isOffered: all(isTemplate, isWritable),
    run: rename,
  },
  editTemplate: {
    Icon: icons.EditFrameDynamicSvg,
    isOffered: all(isTemplate, isWritable),
    run: withAccount(openBoard),
  },
  duplicateTemplate: {
    Icon: icons.DuplicateDynamicSvg,
    isOffered: isTemplate,
    run: (store, { boardId }) => withAccount(duplicateTemplate)(store, boardId),
  },
  deleteTemplate: {
    Icon: icons.DeleteDynamicSvg,
    isDestructive: true,
    isOffered: all(isTemplate, isOwned),
    // Needs its own confirmation, since `removeWhenConfirmed` ends in `deleteBoards`, which picks
    // the place from the open list, whereas templates are deleted from their own place.
    run: (store, board) =>
      confirmDeletion({
        boards: [board],
        onConfirm: () => withAccount(deleteTemplates)(store, [board]),
      }),
  },
} as const satisfies Record<string, BoardAction>;

export type BoardActionId = keyof typeof boardActions;

/**
 * The order here is the order in the menu, and an action left out of it is never listed. For a
 * board in the trash only `isInTrash` holds, which gives [['restore'], ['hardDelete']], as the
 * other groups come out empty and are dropped.
 */
const groups: readonly (readonly BoardActionId[])[] = [
  ['restore'],
  ['hardDelete'],
  ['previewTemplate'],
  ['renameTemplate', 'editTemplate', 'duplicateTemplate'],
  ['deleteTemplate'],
  ['star', 'unstar', 'move', 'moveOut', 'duplicate', 'rename'],
  ['delete'],
  ['remove'],
];

/** What the user can do with a board, in the groups of its menu. */
export const listBoardActions = (state: AppState, board: BoardInfo): BoardActionId[][] =>
  groups
    .map((ids) => ids.filter((id) => boardActions[id].isOffered(state, board)))
    .filter((ids) => ids.length > 0);

/** Draws a menu again only when it gains or loses something. */
export const useBoardActions = makeReader(
  listBoardActions,
  (before, after) => String(before) === String(after),
);
export const useRunBoardAction = makePerformer((store, id: BoardActionId, board: BoardInfo) =>
  boardActions[id].run(store, board),
);

/**
 * One text serves all the actions and receives the identifier, so a new action needs its wording
 * there, too.
 */
export const getBoardActionText = (id: BoardActionId): string =>
  T('home-board-item-dropdown-item', { id });
