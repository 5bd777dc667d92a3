/*
 * Serves the board lists that a client can ask for: channels, recent, starred and shared boards,
 * workspaces, folders, templates and boards by id. A route turns its request into a test on one
 * board, and select runs that test over the boards of the world and drops those on which the user
 * has no permission. What is left goes through boardRecord, which is given the user as well as the
 * board. Nothing here changes the world; the handlers only read it.
 */
import { notFound } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import { type Board, Permission } from '../../records/boards';
import { isoDate } from '../../records/clock';
import { boardPermission, folderPermission, isInTrashOf, isShared } from '../../records/rights';
import { boardRecord } from '../../records/wire';
import { findFolder, findWorkspace } from '../find';
import { Channel } from './channels';
import { TEMPLATE_TAGS } from './template-tags';

/**
 * The helpers need no more of a call than the world and the user, so they take this narrower shape
 * and don't depend on the path parameters of a route.
 */
type Caller = Pick<SignedInCall, 'world' | 'user'>;
type Test = (board: Board) => boolean;

const isTemplate: Test = (board) => board.template !== undefined;
/**
 * A template is neither in use nor in the trash, whatever its expiresAt says. For other boards
 * expiresAt alone decides: undefined means in use, a set value means in the trash.
 */
const inUse: Test = (board) => !board.template && board.expiresAt === undefined;
const inTrash: Test = (board) => !board.template && board.expiresAt !== undefined;

/** The boards that pass the test and that the user may see. */
function select({ world, user }: Caller, test: Test): Board[] {
  // The cheap test runs first, so the permission is worked out only for boards that would be
  // listed. The result is a new array in the order of world.boards.
  return [...world.boards.values()].filter(
    (board) => test(board) && boardPermission(world, board, user) !== Permission.NONE,
  );
}

const records = ({ world, user }: Caller, boards: readonly Board[]) =>
  boards.map((board) => boardRecord(world, board, user));

const list = (caller: Caller, test: Test) => ({ boards: records(caller, select(caller, test)) });

/** Whether the board lies in a personal folder that the user owns or was invited to. */
function isInOpenFolder({ world, user }: Caller, { folderId }: Board): boolean {
  // A board outside of folders has no folderId, and a folderId may lead to no folder; both end as
  // a falsy value and so as false.
  const folder = folderId && world.folders.get(folderId);
  return (
    !!folder &&
    folder.teamId === undefined &&
    folderPermission(world, folder, user) !== Permission.NONE
  );
}

/**
 * Picks the test once per request, so an unknown channel is refused before a board is looked at.
 * Boards of a workspace count as personal in none of the channels, even for their creator, because
 * isPersonal asks for an undefined teamId.
 */
function channelTest(caller: Caller, channelId: string): Test {
  const { id: userId } = caller.user;
  const isPersonal: Test = (board) => board.creatorId === userId && board.teamId === undefined;
  switch (channelId) {
    case Channel.PRIVATE:
      return (board) => inUse(board) && isPersonal(board);
    case Channel.ALL:
    case Channel.SEARCH:
      // One match is enough: the user's own board, one shared with them, or one in an open
      // personal folder. A board that matches twice is still listed once, as this is a single
      // filter.
      return (board) =>
        inUse(board) &&
        (isPersonal(board) || isShared(board, userId) || isInOpenFolder(caller, board));
    case Channel.DELETED:
      return (board) => inTrash(board) && isPersonal(board);
    case Channel.TEMPLATES:
      return (board) => isTemplate(board) && isPersonal(board);
    default:
      throw notFound('The channel');
  }
}

/** A search looks through the workspace that it was begun in, which has templates of its own, too. */
const ofWorkspace: ReadonlyMap<string, Test> = new Map([
  [Channel.SEARCH, inUse],
  [Channel.TEMPLATES, isTemplate],
]);

export const boardListRoutes = [
  signedIn('GET /boards', (call) => {
    const channelId = call.query.text('channel_id');
    const teamId = call.query.text('team_id');
    const wanted = ofWorkspace.get(channelId);
    // Only the two channels in ofWorkspace heed the team id, and only with this prefix. Other
    // requests fall through to the personal test, so 'private' with a team id still lists personal
    // boards.
    if (wanted && teamId.startsWith('team.')) {
      const team = findWorkspace(call, teamId);
      return list(call, (board) => wanted(board) && board.teamId === team.id);
    }
    return list(call, channelTest(call, channelId));
  }),

  signedIn('GET /boards/recent', (call) => {
    // Zero stands for never opened, which keeps such boards out of the list and gives the sort a
    // number for each board.
    const openedAt = (board: Board) => board.uses.get(call.user.id)?.openedAt ?? 0;
    const opened = select(call, (board) => inUse(board) && openedAt(board) > 0);
    // The sort works in place, which is harmless to the world because select has made a new array.
    // The latest opening comes first: times 100, 300, 200 are answered as 300, 200, 100.
    return {
      boards: records(
        call,
        opened.sort((a, b) => openedAt(b) - openedAt(a)),
      ),
    };
  }),
  signedIn('GET /boards/starred', (call) =>
    list(call, (board) => inUse(board) && (board.uses.get(call.user.id)?.starred ?? false)),
  ),
  signedIn('GET /boards/shared', (call) =>
    list(call, (board) => inUse(board) && isShared(board, call.user.id)),
  ),

  signedIn('GET /boards/team/:teamId/boards/all', (call) => {
    const team = findWorkspace(call, call.at.teamId);
    // Only the exact text 'true' asks for the trash; a missing value or '1' lists the boards in
    // use.
    const wanted = call.query.text('deleted') === 'true' ? inTrash : inUse;
    return list(call, (board) => wanted(board) && board.teamId === team.id);
  }),
  signedIn('GET /boards/team/:teamId/boards/private', (call) => {
    const team = findWorkspace(call, call.at.teamId);
    // The trash is decided by isInTrashOf and not by the creator, since a board can wait in the
    // trash of somebody who did not make it.
    if (call.query.text('deleted') === 'true') {
      return list(
        call,
        (board) =>
          inTrash(board) && board.teamId === team.id && isInTrashOf(call.world, board, call.user),
      );
    }
    return list(
      call,
      (board) => inUse(board) && board.teamId === team.id && board.creatorId === call.user.id,
    );
  }),
  signedIn('GET /boards/team/:teamId/folder/:folderId/boards', (call) => {
    const folder = findFolder(call, call.at.folderId, 'read');
    return list(call, (board) => inUse(board) && board.folderId === folder.id);
  }),
  signedIn('GET /folders/list_boards', (call) => {
    const folder = findFolder(call, call.query.text('folder_id'), 'read');
    return list(call, (board) => inUse(board) && board.folderId === folder.id);
  }),

  signedIn('GET /boards/public_templates', (call) =>
    list(call, (board) => board.template?.isPublic ?? false),
  ),
  signedIn('GET /boards/team/:teamId/templates', (call) => {
    const team = findWorkspace(call, call.at.teamId);
    const templates = select(call, (board) => isTemplate(board) && board.teamId === team.id);
    return { templates: records(call, templates) };
  }),
  signedIn('GET /boards/public/tags', () => ({ tags: TEMPLATE_TAGS })),

  signedIn('GET /boards/boards', (call) => {
    // The set ignores repeated ids. The answer follows the order of world.boards, not that of the
    // request, and ids that are unknown or out of the user's reach are missing without an error.
    // Neither inUse nor isTemplate is asked, so the test itself leaves out no kind of board.
    const ids = new Set(call.query.list('board_ids'));
    return list(call, (board) => ids.has(board.id));
  }),
  signedIn('GET /boards/records', ({ world, user }) => ({
    records: [...world.boards.values()].flatMap((board) => {
      const openedAt = board.uses.get(user.id)?.openedAt;
      return openedAt ? [{ board_id: board.id, open_at: isoDate(openedAt) }] : [];
    }),
  })),
];
