import {
  type AccessToken,
  type Device,
  type PendingEmail,
  type Session,
  type User,
  UserType,
} from '../records/accounts';
import { Share } from '../records/boards';
import { newId, newSecret } from '../records/ids';
import { visitKey } from '../records/rights';
import { personalTeamId, TeamRole } from '../records/teams';
import { useOf } from '../records/uses';
import type { World } from '../records/world';
import { grantBoard, joinBoard, revokeBoard } from './shares';

const HOUR = 3_600_000;
const TOKEN_LIFE = 30 * 24 * HOUR;
/** Short, because signing out tells the service nothing. */
const SESSION_LIFE = 12 * HOUR;

export interface NewUser {
  readonly id?: string;
  readonly email: string;
  readonly displayName: string;
  readonly type?: UserType;
  readonly plan?: string;
  readonly createdAt?: number;
}

export function addUser(world: World, given: NewUser): User {
  const user: User = {
    id: given.id ?? newId(),
    email: given.email.toLowerCase(),
    displayName: given.displayName,
    type: given.type ?? UserType.NORMAL,
    plan: given.plan ?? 'free',
    createdAt: given.createdAt ?? Date.now(),
    avatar: undefined,
    avatarVersion: 1,
    preference: new Map(),
    createOptions: [],
    drives: new Map(),
  };
  world.users.set(user.id, user);
  const teamId = personalTeamId(user.id);
  world.teams.set(teamId, {
    id: teamId,
    name: user.displayName,
    members: new Map([[user.id, TeamRole.OWNER]]),
  });
  return user;
}

const userByEmail = (world: World, email: string): User | undefined =>
  [...world.users.values()].find((user) => user.email === email.toLowerCase());

/** An address that is new to the service becomes a new user. */
export const userForEmail = (world: World, email: string, name = ''): User =>
  userByEmail(world, email) ??
  addUser(world, { email, displayName: name || email.slice(0, email.indexOf('@')) });

export function issueToken(world: World, user: User, deviceToken = ''): AccessToken {
  const expiresAt = Date.now() + TOKEN_LIFE;
  const token = { value: newSecret(), userId: user.id, expiresAt, deviceToken };
  world.accessTokens.set(token.value, token);
  return token;
}

/** The same device gets the same user again, with what that user made. */
export function registerDevice(world: World, uuid: string): Device {
  const known = world.devices.get(uuid);
  if (known) return known;
  const user = addUser(world, { email: '', displayName: 'Tablet', type: UserType.MOBILE });
  const device = { uuid, id: newId(), userId: user.id };
  world.devices.set(uuid, device);
  return device;
}

/** Whoever has to sign in once more on a tablet brings along what they would have the first time. */
function tabletOf(world: World, token: AccessToken, formerUserId: string): string {
  const isFromHere = ({ userId, deviceToken }: AccessToken) =>
    userId === token.userId && world.accessTokens.get(deviceToken)?.userId === formerUserId;
  return token.deviceToken || (world.accessTokens.values().find(isFromHere)?.deviceToken ?? '');
}

/**
 * What a tablet made before its user signed in becomes the account's own, with what was shared with it:
 * whoever uses it next without an account finds nothing of that. Only the sign-in itself brings it along,
 * for until then the tablet still sends what was drawn there.
 */
export function adoptDevice(
  world: World,
  token: AccessToken,
  user: User,
  formerUserId: string,
): void {
  const deviceToken = tabletOf(world, token, formerUserId);
  const deviceUserId = world.accessTokens.get(deviceToken)?.userId ?? '';
  // What is made there from now on is somebody else's.
  world.accessTokens.delete(deviceToken);
  const deviceUser = world.users.get(deviceUserId);
  if (deviceUser?.type !== UserType.MOBILE || user.type === UserType.MOBILE) return;
  for (const board of world.boards.values()) {
    if (board.creatorId === deviceUser.id) {
      board.creatorId = user.id;
      world.changes.emit({ kind: 'boardMade', board });
    }
    const visit = world.visits.get(visitKey(board, deviceUser.id));
    if (visit) world.visits.set(visitKey(board, user.id), { ...visit, userId: user.id });
    const share = board.grants.get(deviceUser.id);
    const canWrite = board.grants.get(user.id) === Share.WRITE;
    if (share && !canWrite) grantBoard(world, board, user.id, share);
    // Some have opened a link to what is their own.
    const isJoined = board.uses.get(deviceUser.id)?.isJoined && board.creatorId !== user.id;
    if (isJoined) joinBoard(world, board, user.id);
    if (board.uses.get(deviceUser.id)?.starred) useOf(board, user.id).starred = true;
    revokeBoard(world, board, deviceUser.id);
  }
}

export function openSession(world: World, user: User, userAgent: string): Session {
  const session = {
    id: newSecret(),
    key: newSecret(),
    csrfToken: newSecret(),
    userId: user.id,
    userAgent,
    expiresAt: Date.now() + SESSION_LIFE,
  };
  world.sessions.set(session.id, session);
  return session;
}

/** Clients name themselves by this, which browsers that fetch a picture for them don't. */
const isClient = (userAgent: string) => userAgent.toLowerCase().includes('plim/');

export function keepSession(session: Session, userAgent: string): void {
  session.expiresAt = Date.now() + SESSION_LIFE;
  const isKnownBetter = isClient(session.userAgent) && !isClient(userAgent);
  if (userAgent !== '' && !isKnownBetter) session.userAgent = userAgent;
}

/** The sign-in that waits for an answer to a mail. */
export const pendingEmail = (world: World, mailSecret: string): PendingEmail | undefined =>
  world.pendingEmails.values().find((each) => each.mailSecret === mailSecret);

/** The mail's reader agreed: the client that asked may now sign in. */
export function confirmEmail(world: World, pending: PendingEmail): User {
  pending.user ??= userForEmail(world, pending.email);
  return pending.user;
}
