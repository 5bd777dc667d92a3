import { NO_RECT, type Rect } from '#drawing';
import * as pb from '#protocol';
import type { Session, User } from '../records/accounts';
import { type Board, Permission } from '../records/boards';
import { newId } from '../records/ids';
import { avatarUrl } from '../records/wire';
import type { World } from '../records/world';
import type { Connection } from './connection';

/** The board that a guest has open and may see; without one it is on the way between boards. */
export interface Place {
  readonly board: Board | undefined;
  readonly pageId: string;
  readonly permission: Permission;
}

export const NOWHERE: Place = { board: undefined, pageId: '', permission: Permission.NONE };

interface Stream {
  /** What came last. */
  readonly update: pb.StreamUpdate;
  /** So many were drawn so far. */
  readonly points: number;
}

/** One connection of a user; the same user may be there several times. */
export class Guest {
  readonly id = newId();
  readonly connection: Connection;
  readonly user: User;
  readonly session: Session;
  readonly teamId: string;
  readonly cameAt = Date.now();

  /** What the client says it shows, whether or not the user may see it. */
  shown = { boardId: '', pageId: '' };
  place = NOWHERE;
  channelId = '';
  action: pb.GuestAction = pb.GuestAction.IDLE;
  viewport: { readonly pageId: string; readonly rect: Rect } = { pageId: '', rect: NO_RECT };
  followeeId = '';
  /** Its running calls to follow and presentations, each with whether it locks its followers. */
  readonly calls = new Map<pb.SetSpotlightAction.Type, boolean>();
  /** What it is doing before the eyes of the others, under names of its own. */
  readonly streams = new Map<string, Stream>();
  /** Everybody whom this guest sees and who sees it, itself included. */
  readonly company = new Set<Guest>([this]);

  constructor(given: Pick<Guest, 'connection' | 'user' | 'session' | 'teamId'>) {
    this.connection = given.connection;
    this.user = given.user;
    this.session = given.session;
    this.teamId = given.teamId;
  }
}

export function guestRecord(world: World, guest: Guest): pb.Guest {
  const { user, place, viewport } = guest;
  const { left, top, right, bottom } = viewport.rect;
  return new pb.Guest()
    .setGuestId(guest.id)
    .setUserId(user.id)
    .setUserAgent(guest.session.userAgent)
    .setDisplayName(user.displayName)
    .setAvatarUrl(avatarUrl(world, user))
    .setUserType(user.type)
    .setBoardId(place.board?.id ?? '')
    .setPageId(place.pageId)
    .setPermission(place.permission)
    .setChannelId(guest.channelId)
    .setTeamId(guest.teamId)
    .setGuestAction(guest.action)
    .setRegionCenterX(Math.round((left + right) / 2))
    .setRegionCenterY(Math.round((top + bottom) / 2))
    .setViewportLeft(left)
    .setViewportTop(top)
    .setViewportRight(right)
    .setViewportBottom(bottom)
    .setViewportPageId(viewport.pageId)
    .setFolloweeId(guest.followeeId);
}
