/*
 * Applies what was done with a single board, by or for the user, to the open board, the list on
 * the screen, the stars and the records of opening. `onUserBoardUpdate` picks the reaction by the
 * action's name and hands it the active channel. A reaction edits or removes what the state
 * already holds, and fetches the board where the report alone can't fill a list.
 */
import { put, type SagaGenerator } from 'typed-redux-saga';
import { BoardPermissions } from '../../model/boards/sharing';
import {
  isRecentChannel,
  isSearchChannel,
  isSharedChannel,
  isStarredChannel,
  isTemplatesChannel,
  isTrashChannel,
} from '../../model/channels/channel-kinds';
import { type ActionOf, actions } from '../../store/actions';
import { reportFields } from '../../store/contested-fields';
import type { UserBoardActions } from '../../store/vocabulary/session';
import { findBoard, findListed } from '../steps/boards';
import { readState } from '../steps/state';
import { fetchAndShowBoards } from './fetch-boards';
import { closeBoard, updateOpenBoard } from './open-board';
import { listsBoardsOfAllPlaces, recheckBoardsInView, unlistIfHidden } from './shown-boards';

type Report = ActionOf<'SAGA_ON_USER_BOARD_UPDATE'>;

/** What the user did with a board, here or on another device, or what was done for the user. */
export function* onUserBoardUpdate(report: Report): SagaGenerator<void> {
  const { activeChannelId } = (yield* readState()).channel;
  yield* reactions[report.action](report, activeChannelId);
}

/**
 * The `Record` type demands a reaction for every member of `UserBoardActions`, so a new action
 * doesn't compile until it has one here.
 */
const reactions: Record<
  UserBoardActions,
  (report: Report, activeChannelId: string) => SagaGenerator<void>
> = {
  *star({ boardId }, activeChannelId) {
    yield* reportStar(boardId, true);
    if (isStarredChannel(activeChannelId)) yield* fetchAndShowBoards([boardId]);
  },
  *unstar({ boardId }) {
    yield* reportStar(boardId, false);
  },

  *create({ boardId }) {
    yield* fetchAndShowBoards([boardId]);
  },
  // The trash needs the whole board, which the report doesn't carry, hence the fetch; elsewhere
  // the id is enough to remove it. `recover` is the mirror image.
  *softDelete({ boardId }, activeChannelId) {
    yield* updateOpenBoard(boardId, { isDeleted: true });
    if (isTrashChannel(activeChannelId)) yield* fetchAndShowBoards([boardId]);
    else yield* put(actions.channel.deleteBoards([boardId]));
  },
  *recover({ boardId }, activeChannelId) {
    yield* updateOpenBoard(boardId, { isDeleted: false });
    if (isTrashChannel(activeChannelId)) yield* put(actions.channel.deleteBoards([boardId]));
    else yield* fetchAndShowBoards([boardId]);
  },
  hard_delete: forget,

  *create_template({ boardId }, activeChannelId) {
    if (isTemplatesChannel(activeChannelId) || isSearchChannel(activeChannelId)) {
      yield* fetchAndShowBoards([boardId]);
    }
  },
  delete_template: forget,

  *shared({ boardId, permission }, activeChannelId) {
    if (!permission) return;
    const share = { shared: true, sharedPermission: permission };
    yield* updateOpenBoard(boardId, share);
    // A listed board is changed in place without a request. Otherwise it is fetched only for lists
    // that don't depend on where it lies: a folder on the screen gains nothing from a share.
    if (yield* findListed(boardId)) yield* put(actions.channel.updateBoardFields(boardId, share));
    else if (listsBoardsOfAllPlaces(activeChannelId)) yield* fetchAndShowBoards([boardId]);
  },
  *unshared({ boardId }, activeChannelId) {
    const share = { shared: false, sharedPermission: BoardPermissions.NONE };
    yield* updateOpenBoard(boardId, share);
    const board = yield* findListed(boardId);
    if (!board) return;
    // In the shared list the lost share settles it. Elsewhere the board may stay, for example
    // because the user owns it, so it is checked again with the share already taken away.
    if (isSharedChannel(activeChannelId)) yield* put(actions.channel.deleteBoards([boardId]));
    else yield* recheckBoardsInView([{ ...board, ...share }]);
  },

  *open({ boardId, openAt }, activeChannelId) {
    if (!openAt) return;
    const record = { boardId, openAt: new Date(openAt) };
    // The record has to be stored before the fetch: `addBoardsIfShown` takes `openAt` from the
    // records, and the recent list refuses a board without one.
    yield* put(actions.channel.addOrUpdateBoardRecords([record]));
    const isMissing = isRecentChannel(activeChannelId) && !(yield* findListed(boardId));
    if (isMissing) yield* fetchAndShowBoards([boardId]);
  },
};

export function* onUpdateBoardFields({
  boardId,
  fields,
}: ActionOf<'UPDATE_BOARD_FIELDS'>): SagaGenerator<void> {
  // A withdrawn permission is the word `none`, which counts as true here, so losing a share is
  // checked too. Changes to other fields alone skip the check.
  if (fields.shareType || fields.sharedPermission) yield* unlistIfHidden(boardId);
}

function* forget({ boardId }: Report): SagaGenerator<void> {
  yield* closeBoard(boardId);
  yield* put(actions.channel.deleteBoards([boardId]));
}

/** Boards that are listed later take their stars from the set. */
function* reportStar(boardId: string, isStarred: boolean) {
  reportFields(boardId, { isStarred });
  if (yield* findBoard(boardId)) return;
  // The set is copied because the one in the state must not be changed in place.
  const boardIds = new Set((yield* readState()).channel.starredBoardIds);
  if (isStarred) boardIds.add(boardId);
  else boardIds.delete(boardId);
  yield* put(actions.channel.setStarredBoardIds(boardIds));
}
