/*
 * Routes that alter boards which already exist: their fields and stars, their way into and out of
 * the trash, and their place in a workspace or folder. Handlers first turn the ids into records
 * through the finders, naming the right that is needed, and touch the boards only afterwards, so a
 * refusal comes before the first change. Edits of a board's own fields run through change, which
 * compares, raises page versions and emits one event. Starring emits its own event, while sharing,
 * trash and moves are left to the imported actions.
 */
import { moveBoard } from '../../actions/move-board';
import { revokeBoard } from '../../actions/shares';
import { eraseBoard, restoreBoard, trashBoard } from '../../actions/trash';
import { notFound } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import {
  BACKGROUND_COLORS,
  type Board,
  BoardShareType,
  Grid,
  looksDifferent,
} from '../../records/boards';
import { useOf } from '../../records/uses';
import { boardRecord } from '../../records/wire';
import { findBoard, findBoards, findEditableWorkspace, findFolder, findMovable } from '../find';
import { Channel } from './channels';

/**
 * Writes into the live record, so whoever holds the board sees the new values at once. The copy of
 * the old state is shallow: before.pages is the same array as board.pages, and the raised page
 * versions show in both.
 */
function change({ world }: SignedInCall, board: Board, values: Partial<Board>) {
  const before = { ...board };
  Object.assign(board, values);
  const names = Object.keys(values) as (keyof Board)[];
  // Only the given keys are compared, by identity, and a request that repeats the present values
  // ends here without an event. A rename also carries a fresh editedAt, so it normally gets past
  // this line even if the name is the same.
  if (names.every((name) => board[name] === before[name])) return;
  // The versions go up before the event is sent, so its listeners already see the new numbers.
  if (looksDifferent(board, before)) for (const page of board.pages) page.version += 1;
  world.changes.emit({ kind: 'boardChanged', board, before });
}

/** The same values come as a form or as JSON; what was left out stays as it is. */
function update(call: SignedInCall, board: Board) {
  const { body } = call;
  // Only null or undefined falls back to the present value, which then compares as equal in
  // change. A chosen value that is merely falsy would still be taken.
  const values = {
    backgroundColor: body.choice('background_color', BACKGROUND_COLORS) ?? board.backgroundColor,
    backgroundGrid: body.choice('background_grid', Grid) ?? board.backgroundGrid,
    shareType: body.choice('share_type', BoardShareType) ?? board.shareType,
  };
  change(call, board, values);
}

/**
 * A star belongs to one user's use of the board, not to the board for everybody. The event goes
 * out for each board, even if the star already stood that way.
 */
function star({ world, user }: SignedInCall, boards: readonly Board[], starred: boolean) {
  for (const board of boards) {
    useOf(board, user.id).starred = starred;
    world.changes.emit({ kind: 'boardStarred', board, userId: user.id, starred });
  }
}

/** The channel that the boards are deleted from tells what is meant. */
function deleteFrom(call: SignedInCall, channelId: string, boardIds: readonly string[]) {
  const { world, user } = call;
  // Deleting from the shared list means giving up one's own access: the caller's own id is
  // revoked, and neither the trash nor the erasing branch is reached.
  if (channelId === Channel.SHARED) {
    for (const board of findBoards(call, boardIds, 'leave')) revokeBoard(world, board, user.id);
    return;
  }
  // Templates have no trash.
  const isErased = ({ template }: Board) => channelId === Channel.DELETED || template !== undefined;
  // Two lookups are needed, because the right to ask for depends on the board: the first finds it
  // and shows whether it is a template, the second asks for that right. From Channel.ALL, a plain
  // board is asked for with 'trash' and a template with 'erase'. The whole list is checked before
  // the loop below changes anything.
  const boards = findBoards(call, boardIds, 'read').map((board) =>
    findBoard(call, board.id, isErased(board) ? 'erase' : 'trash'),
  );
  for (const board of boards) {
    if (isErased(board)) eraseBoard(world, board);
    else trashBoard(world, board, user);
  }
}

function restore(call: SignedInCall) {
  const { world, user, query } = call;
  const wanted = query.list('board_ids');
  // What somebody else has deleted for good keeps none of the others in the trash.
  const there = wanted.filter((boardId) => world.boards.has(boardId));
  // With ids a and b wanted and b gone, only a is restored. If both are gone, the full list is
  // passed on, so that findBoards judges the missing ids instead of getting an empty list.
  const boards = findBoards(call, there.length > 0 ? there : wanted, 'restore');
  for (const board of boards) restoreBoard(world, board, user);
  return { boards: boards.map((board) => boardRecord(world, board, user)) };
}

/**
 * The target workspace is checked before the board is looked up. moveTo takes folderId before
 * teamId, and as both are optional strings, the type checker would not notice a swap.
 */
function moveToWorkspace(call: SignedInCall, boardId: string, teamId: string, folderId?: string) {
  findEditableWorkspace(call, teamId);
  moveTo(call, boardId, folderId, teamId);
}

function moveTo(call: SignedInCall, boardId: string, folderId?: string, teamId?: string) {
  const boards = findMovable(call, [boardId], teamId);
  // A personal folder has an undefined teamId, so it matches a move without a workspace. A folder
  // of another workspace is answered as if it did not exist, and no board has moved by then.
  if (folderId && findFolder(call, folderId, 'write').teamId !== teamId) {
    throw notFound('The folder');
  }
  for (const board of boards) moveBoard(call.world, board, { teamId, folderId });
}

export const boardChangeRoutes = [
  // A name comes in the query, everything else in the body.
  signedIn('PUT /boards', (call) => {
    const { query, body } = call;
    // A board_id in the query makes this a rename, and the body is then not read at all.
    if (query.has('board_id')) {
      const board = findBoard(call, query.text('board_id'), 'write');
      change(call, board, { name: query.text('board_name', 250), editedAt: Date.now() });
    } else {
      update(call, findBoard(call, body.text('board_id'), 'write'));
    }
  }),
  signedIn('PUT /boards/private/:boardId/limit_share_by_domain/:value', (call) => {
    const board = findBoard(call, call.at.boardId, 'write');
    // Any value other than 'on' switches the limit off.
    change(call, board, { limitShareByDomain: call.at.value === 'on' });
  }),

  signedIn('PUT /boards/star', (call) =>
    star(call, findBoards(call, call.query.list('board_ids'), 'read'), true),
  ),
  signedIn('DELETE /boards/star', (call) =>
    star(call, findBoards(call, call.query.list('board_ids'), 'read'), false),
  ),

  signedIn('DELETE /boards', (call) =>
    deleteFrom(call, call.body.text('channel_id'), call.body.list('board_ids')),
  ),
  signedIn('DELETE /boards/team/:teamId/boards', (call) =>
    deleteFrom(call, Channel.ALL, call.query.list('board_ids')),
  ),
  signedIn('DELETE /boards/team/:teamId/boards/hard-delete', (call) =>
    deleteFrom(call, Channel.DELETED, call.query.list('board_ids')),
  ),
  signedIn('DELETE /boards/team/:teamId/templates', (call) =>
    deleteFrom(call, Channel.TEMPLATES, call.query.list('template_ids')),
  ),
  signedIn('PUT /boards/undelete', restore),
  signedIn('POST /boards/team/:teamId/boards/undelete', restore),

  signedIn('POST /boards/private/:boardId/move-to/team/:teamId', (call) =>
    moveToWorkspace(call, call.at.boardId, call.at.teamId),
  ),
  signedIn('POST /boards/private/:boardId/move-to/team/:teamId/folder/:folderId', (call) =>
    moveToWorkspace(call, call.at.boardId, call.at.teamId, call.at.folderId),
  ),
  signedIn('POST /boards/team/:teamId/board/:boardId/move-to/private', (call) =>
    moveTo(call, call.at.boardId),
  ),
  signedIn('POST /boards/team/:teamId/board/:boardId/move-to/private/folder/:folderId', (call) =>
    moveTo(call, call.at.boardId, call.at.folderId),
  ),
];
