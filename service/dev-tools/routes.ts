/*
 * Routes here read or change the running service's world directly, without the steps a client
 * would go through. Handlers take their input from the path or the body, look up the user, board
 * or team it names, and throw a refusal where a board, team, drive or request is not found. Two
 * things are shared between requests: the world, and the Faults object that the caller passes in
 * once. Cutting connections and resetting also emit an event on world.changes, so that listeners
 * can react.
 */
import { setMember } from '../actions/members';
import { issueToken, userForEmail } from '../actions/sign-in';
import { badRequest, notFound } from '../http/refusal';
import { anyone, type Route } from '../http/router';
import type { User } from '../records/accounts';
import { Permission } from '../records/boards';
import { newId } from '../records/ids';
import { boardPermission, folderPermission } from '../records/rights';
import { TeamRole } from '../records/teams';
import { seed } from '../seed';
import { sharedBoardPage, waitingDevicePage } from './code-pages';
import { FaultKind, type Faults } from './faults';
import { devToolsPage } from './page';

const MINUTE = 60_000;

/** What a test or a developer does where the client has no interface for it. */
export const devToolRoutes = (faults: Faults, pageUrl?: string): readonly Route[] => [
  anyone('GET /', ({ world }) => devToolsPage(world, faults, pageUrl)),

  anyone('GET /dev-tools/mails', ({ world }) => ({ mails: world.mails })),

  /** Signs anybody in without a mail. */
  anyone('POST /dev-tools/tokens', ({ world, body }) => {
    const user = userForEmail(world, body.required('email'));
    return { access_token: issueToken(world, user).value, user_id: user.id };
  }),

  /** Who may see which board, and which folder. */
  anyone('GET /dev-tools/boards', ({ world }) => {
    // Asks permissionOf about every user for each board and folder, so the list follows from the
    // rights as they are now. A board with a public template skips boardPermission: everybody
    // counts as READ, and the emails of all users are listed.
    const seenBy = (permissionOf: (user: User) => Permission) =>
      [...world.users.values()]
        .filter((user) => permissionOf(user) !== Permission.NONE)
        .map(({ email }) => email);
    return {
      boards: [...world.boards.values()].map((board) => ({
        id: board.id,
        name: board.name,
        deleted: board.expiresAt !== undefined,
        seen_by: seenBy((user) =>
          board.template?.isPublic ? Permission.READ : boardPermission(world, board, user),
        ),
      })),
      folders: [...world.folders.values()].map((folder) => ({
        name: folder.name,
        seen_by: seenBy((user) => folderPermission(world, folder, user)),
      })),
    };
  }),

  anyone('GET /dev-tools/faults', () => ({ faults: faults.all })),
  anyone('POST /dev-tools/faults', ({ body }) => {
    const kind = body.choice('kind', FaultKind);
    if (!kind) throw badRequest('kind is missing');
    const times = body.number('times');
    // Only a positive number becomes left: 3 gives 3, while 0 or a negative number gives
    // undefined. The method is put in capitals, so "get" and "GET" make the same fault.
    return faults.add({
      kind,
      path: body.required('path'),
      method: body.text('method').toUpperCase(),
      left: times > 0 ? times : undefined,
      spared: body.number('spared'),
    });
  }),
  anyone('DELETE /dev-tools/faults', () => faults.clear()),
  anyone('DELETE /dev-tools/faults/:id', ({ at }) => faults.remove(Number(at.id))),

  /** Breaks off the live connections of a user, who may come back at once. */
  anyone('POST /dev-tools/cuts', ({ world, body }) => {
    const { id } = userForEmail(world, body.required('email'));
    world.changes.emit({ kind: 'connectionsCut', userId: id });
  }),

  /** The user has told the drive that the app may no longer use it. */
  anyone('POST /dev-tools/withdrawals', ({ world, body }) => {
    const { drives } = userForEmail(world, body.required('email'));
    const grant = drives.get(body.required('app'));
    if (!grant) throw notFound('The connected drive');
    // Writes into the grant that the user's drives hold, not into a copy, so the next reader of
    // the map sees the change. The time 0 has long passed.
    Object.assign(grant, { isWithdrawn: true, expiresAt: 0 });
  }),

  anyone('POST /dev-tools/reset', ({ world }) => {
    // The event must come last: whoever reads the world on hearing it then finds the seeded data,
    // not an empty world. Faults live outside the world and need their own clearing.
    faults.clear();
    world.clear();
    seed(world);
    world.changes.emit({ kind: 'reset' });
  }),

  anyone('POST /dev-tools/workspaces', ({ world, body }) => {
    const owner = userForEmail(world, body.required('email'));
    // The team starts without members; setMember makes the owner the first before the answer goes
    // out.
    const team = { id: `team.${newId(16)}`, name: body.required('name', 100), members: new Map() };
    world.teams.set(team.id, team);
    setMember(world, team, owner.id, TeamRole.OWNER);
    return { team_id: team.id };
  }),
  /** Adds a member, or gives a member another role. */
  anyone('POST /dev-tools/workspaces/:teamId/members', ({ world, at, body }) => {
    const team = world.teams.get(at.teamId);
    if (!team) throw notFound('The workspace');
    const user = userForEmail(world, body.required('email'));
    // Without a role the user becomes an EDITOR, and that holds for somebody who already had
    // another role too.
    setMember(world, team, user.id, body.choice('role', TeamRole) ?? TeamRole.EDITOR);
    return { user_id: user.id };
  }),

  anyone('POST /dev-tools/share-codes', ({ world, body }) => {
    const board = world.boards.get(body.text('board_id'));
    if (!board) throw notFound('The board');
    // Nothing is stored here. The answer only names the page, and the route behind it looks the
    // board up again.
    return { page: `/dev-tools/share-codes/${board.id}` };
  }),
  anyone('GET /dev-tools/share-codes/:boardId', ({ world, at }) => {
    const board = world.boards.get(at.boardId);
    if (!board) throw notFound('The board');
    return sharedBoardPage(world, board);
  }),

  /** Plays a device that shows a code and waits for a phone to approve it. */
  anyone('POST /dev-tools/waiting-devices', ({ world }) => {
    const requestId = newId();
    // Five minutes from now, in milliseconds: 5 * 60,000 = 300,000. The entry starts without an
    // access token and is found again under the id in the page's path.
    const expiresAt = Date.now() + 5 * MINUTE;
    world.pendingDevices.set(requestId, { requestId, expiresAt, accessToken: undefined });
    return { page: `/dev-tools/waiting-devices/${requestId}` };
  }),
  anyone('GET /dev-tools/waiting-devices/:requestId', ({ world, at }) => {
    const pending = world.pendingDevices.get(at.requestId);
    if (!pending) throw notFound('The request');
    return waitingDevicePage(world, pending);
  }),
];
