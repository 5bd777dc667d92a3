/*
 * Handles who can reach a board: grants to known users, invitations by mail, short-lived join
 * codes, and opening by id or link. The routes find the board with the right that the action needs
 * and leave the change of grants to the functions in actions/shares, while visits by code are
 * written here. A visit is kept apart from a grant and carries its own end. Requests that touch
 * several boards or people check them all before the first change, so a refusal leaves nothing
 * half done.
 */
import { sendMail } from '../../actions/mails';
import {
  grantBoard,
  inviteToBoard,
  joinBoard,
  removeFromBoard,
  revokeBoard,
} from '../../actions/shares';
import { userForEmail } from '../../actions/sign-in';
import { badRequest, forbidden, notFound } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import { type Board, Permission, Share } from '../../records/boards';
import { newJoinCode } from '../../records/ids';
import { boardPermission, folderPermission, visitKey } from '../../records/rights';
import { boardMemberRecord, boardRecord } from '../../records/wire';
import type { World } from '../../records/world';
import { findBoard, findBoards } from '../find';

/**
 * In milliseconds, so a code is given 5 minutes and a visit 12 hours, or 43,200,000.
 */
const CODE_LIFE = 300_000;
/** Somebody who came by a code stays longer than the code works. */
const VISIT_LIFE = 12 * 3_600_000;

/**
 * An invitation that names no permission gives the right to read, the lesser choice.
 */
const granted = ({ query }: SignedInCall) => query.choice('permission', Share) ?? Share.READ;

/**
 * The link leads to the first page; for a board without pages it ends after the slash.
 */
const boardLink = (world: World, board: Board) =>
  `${world.origin}/smart.SHARED_WITH_ME/${board.id}/${board.pages[0]?.id ?? ''}`;

/** Each gets a mail, and an account if there is none. */
const MOST_EMAILS = 100;

/**
 * One bad address refuses the whole list, and so does an empty list. The pattern asks for just one
 * @ with text on both sides and no spaces: 'a@b' passes, 'a@b@c' does not. 100 addresses pass, 101
 * are refused.
 */
export function parseEmails(emails: readonly string[]): readonly string[] {
  const wrong = emails.find((email) => !/^[^\s@]+@[^\s@]+$/.test(email));
  if (wrong !== undefined || emails.length === 0)
    throw badRequest('an e-mail address is not valid');
  if (emails.length > MOST_EMAILS) throw badRequest(`at most ${MOST_EMAILS} people at once`);
  return emails;
}

/** Only who may change a board decides who else may; but everybody may leave it. */
function checkMayRevoke(call: SignedInCall, board: Board, userIds: readonly string[]) {
  // Naming only oneself counts as leaving and needs no right to write. One other id in the list is
  // enough to need it, even if the caller's own id is there too. An empty list passes as well, but
  // then there is nobody to remove.
  const leaves = userIds.every((userId) => userId === call.user.id);
  if (!leaves && boardPermission(call.world, board, call.user) !== Permission.WRITE) {
    throw forbidden('no permission to share this board');
  }
}

/** Reasons that an answer gives in place of a board. */
const REFUSED = { state: 'no_permission' };
const UNKNOWN = { state: 'not_exist' };

/**
 * Gives either an object with a state, which the routes send on as it is, or one with the board.
 * The routes tell them apart by the key 'state', so the board's branch must not get a key of that
 * name.
 */
function opening(call: SignedInCall, boardId: string) {
  const board = call.world.boards.get(boardId);
  if (!board) return UNKNOWN;
  const mayOpen = boardPermission(call.world, board, call.user) !== Permission.NONE;
  return mayOpen ? { board } : REFUSED;
}

/** A board that was opened by its link stays in reach, unless the user finds it in a place anyway. */
function listOpened({ world, user }: SignedInCall, board: Board) {
  const folder = board.folderId && world.folders.get(board.folderId);
  // The places where the user would find the board anyway: a workspace they belong to, a folder
  // open to them, or their own boards. Joining is left out there, so that the board does not also
  // get an entry for this user.
  const isListed =
    (board.teamId && world.teams.get(board.teamId)?.members.has(user.id)) ||
    (folder && folderPermission(world, folder, user) !== Permission.NONE) ||
    board.creatorId === user.id;
  if (!isListed) joinBoard(world, board, user.id);
}

const opened = ({ world, user }: SignedInCall, board: Board) => ({
  board_id: board.id,
  is_creator: board.creatorId === user.id,
  board: boardRecord(world, board, user),
});

/**
 * Lets people type a code with spaces or dashes: '123 456' and '123-456' both become '123456'.
 */
const digits = (code: string) => code.replace(/\D/g, '');

/** A code lets its reader look at the board, whatever the board's share type says. */
function visitByCode({ world, user }: SignedInCall, code: string): Board | undefined {
  const joinCode = world.joinCodes.get(digits(code));
  const board = joinCode && world.boards.get(joinCode.boardId);
  // A board in the trash can't be entered by code. The caller gets the same undefined as for an
  // unknown code and so can't tell the two apart.
  if (!board || board.expiresAt !== undefined) return undefined;
  // Only somebody without any right gets a visit; who can already open the board keeps the right
  // they have. People in the code's removed set are turned away, so the same code does not bring
  // them back in.
  if (boardPermission(world, board, user) === Permission.NONE) {
    if (joinCode.removed.has(user.id)) return undefined;
    const visit = { boardId: board.id, userId: user.id, expiresAt: Date.now() + VISIT_LIFE };
    world.visits.set(visitKey(board, user.id), visit);
    world.changes.emit({ kind: 'boardVisited', board, userId: user.id });
  }
  return board;
}

export const boardSharingRoutes = [
  signedIn('GET /boards/granted_users', (call) => {
    const { world, query } = call;
    const board = findBoard(call, query.text('board_id'), 'read');
    const visitors = world.visits.values().filter(({ boardId }) => boardId === board.id);
    // The creator comes first, then the people with a grant, then visitors. The set names somebody
    // once who has both a grant and a visit.
    const userIds = new Set([
      board.creatorId,
      ...board.grants.keys(),
      ...visitors.map(({ userId }) => userId),
    ]);
    // An id that no longer leads to a user gives an empty array here and drops out of the list.
    const users = [...userIds].flatMap((userId) => world.users.get(userId) ?? []);
    return { users: users.map((user) => boardMemberRecord(world, board, user)) };
  }),

  signedIn('PUT /boards/share_email', (call) => {
    const { world, user, query } = call;
    const board = findBoard(call, query.text('board_id'), 'write');
    // The addresses are all checked before the loop begins, so a bad one at the end of the list
    // stops the request before anybody is invited or gets a mail.
    for (const email of parseEmails(query.list('emails'))) {
      inviteToBoard(world, board, userForEmail(world, email).id, granted(call));
      sendMail(world, {
        to: email,
        subject: `${user.displayName} shares the board "${board.name || 'Untitled'}" with you`,
        link: boardLink(world, board),
      });
    }
  }),
  signedIn('PUT /boards/grant_users', (call) => {
    const { world, query } = call;
    const userIds = query.list('user_ids');
    // One unknown user refuses the request before any board is changed.
    if (!userIds.every((userId) => world.users.has(userId))) throw notFound('The user');
    for (const board of findBoards(call, query.list('board_ids'), 'write')) {
      for (const userId of userIds) grantBoard(world, board, userId, granted(call));
    }
  }),
  signedIn('PUT /boards/revoke_users', (call) => {
    const { world, query } = call;
    const userIds = query.list('user_ids');
    const boards = findBoards(call, query.list('board_ids'), 'leave');
    // A loop of its own: if the second of two boards is refused, the first must not have lost its
    // people already.
    for (const board of boards) checkMayRevoke(call, board, userIds);
    for (const board of boards) {
      for (const userId of userIds) {
        // Leaving and being removed are different acts, so a list with the caller and others uses
        // both functions.
        const take = userId === call.user.id ? revokeBoard : removeFromBoard;
        take(world, board, userId);
      }
    }
  }),

  signedIn('POST /boards/board/:boardId/code', (call) => {
    const board = findBoard(call, call.at.boardId, 'write');
    const code = newJoinCode();
    const expiresAt = Date.now() + CODE_LIFE;
    // Each code starts with an empty removed set of its own, so being shut out of one code says
    // nothing about another.
    call.world.joinCodes.set(code, { boardId: board.id, removed: new Set(), expiresAt });
    return { code };
  }),
  // An unknown code is no failure here: the client then tries it as a link.
  signedIn('POST /boards/open/code', (call) => {
    const board = visitByCode(call, call.body.text('code'));
    return board ? { board: boardRecord(call.world, board, call.user) } : UNKNOWN;
  }),
  signedIn('POST /boards/open/id', (call) => {
    const result = opening(call, call.body.text('board_id'));
    if ('state' in result) return result;
    return { board: boardRecord(call.world, result.board, call.user) };
  }),
  signedIn('PUT /boards/open_board', (call) => {
    const result = opening(call, call.query.text('board_id'));
    if ('state' in result) return result;
    listOpened(call, result.board);
    return { board: opened(call, result.board) };
  }),
  signedIn('PUT /boards/open_link', (call) => {
    const { world, user, query } = call;
    const given = query.required('code_or_link_id');
    // Link ids are tried first. Only if none matches is the text read as a code, which matters
    // because visitByCode may write a visit and tell the clients about it.
    const board =
      [...world.boards.values()].find((each) => each.linkId === given) ?? visitByCode(call, given);
    if (!board) throw notFound('The link');
    // A board found by its link id has not been checked for rights yet. For one found by code the
    // visit is already written at this point, so the order of the two steps must stay.
    if (boardPermission(world, board, user) === Permission.NONE) {
      throw forbidden('no permission for this board');
    }
    listOpened(call, board);
    return opened(call, board);
  }),
];
