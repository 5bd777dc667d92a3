import {
  type AppState,
  type Avatar,
  type BoardPermissions,
  createAvatar,
  createOfflineAvatarFromUser,
  DeviceTypes,
  getActiveBoardPermission,
  getUserOrMock,
  groupBy,
  makeReader,
  memoizeLast,
  type PageInfo,
  type UserProfile,
  UserTypes,
} from '#core';
import type { Guest } from '#protocol';

/** A guest of the open board, as the controls of following and presenting show people. */
export interface GuestAvatarInfo {
  readonly data: Avatar;
  /** The number of the page that the guest is on; 0 when it is unknown, and none for the user. */
  readonly pageIndex?: number;
  readonly permission: string;
  /** The guest's user is on the board with several devices. */
  readonly isMultipleLogin: boolean;
}

const isWithoutAccount = (guest: Guest) => guest.getUserType() === UserTypes.GUEST;
const keyOf = (guest: Guest) => guest.getDisplayName().toLowerCase() + guest.getGuestId();

/** By name; people without an account come last. */
export function compareGuest(a: Guest, b: Guest): 1 | -1 {
  if (isWithoutAccount(a) !== isWithoutAccount(b)) return isWithoutAccount(a) ? 1 : -1;
  return keyOf(a) > keyOf(b) ? 1 : -1;
}

const looks = new WeakMap<Guest, string>();

/** All that is shown of a guest. The view, which changes with every move, is the canvas's. */
function lookOf(guest: Guest): string {
  const known = looks.get(guest);
  if (known) return known;
  const look = JSON.stringify([
    guest.getGuestId(),
    guest.getUserId(),
    guest.getUserType(),
    guest.getDisplayName(),
    guest.getAvatarUrl(),
    guest.getUserAgent(),
    guest.getPageId(),
    guest.getPermission(),
  ]);
  looks.set(guest, look);
  return look;
}

let lastHere: { guests: Guest[]; looks: Set<string> } = { guests: [], looks: new Set() };

/** In order; the same list as before for as long as everybody looks the same. */
const guestsHere = memoizeLast((guests: Guest[], myGuestId: string, boardId: string) => {
  const here = guests.filter(
    (guest) =>
      guest.getGuestId() === myGuestId || (boardId !== '' && guest.getBoardId() === boardId),
  );
  const isSame =
    here.length === lastHere.looks.size && here.every((guest) => lastHere.looks.has(lookOf(guest)));
  if (!isSame) lastHere = { guests: here.sort(compareGuest), looks: new Set(here.map(lookOf)) };
  return lastHere.guests;
});

/** Pages are drawn on all the time; only their order matters here. It is compared as a text. */
const pageOrder = memoizeLast((pages: PageInfo[]) => pages.map(({ pageId }) => pageId).join());

/** Who is on the open board, and what they have to do with the user. */
export const useBoardGuestAvatarsInfo = makeReader((state: AppState) => {
  const { team, channel, quill } = state;
  return describe(
    guestsHere(team.guests, team.myGuestId, channel.activeBoard.boardId),
    pageOrder(quill.pages),
    getUserOrMock(state),
    getActiveBoardPermission(state),
    team.myGuestId,
    team.followGuestId,
    team.followeeGuestIds,
    team.presenterGuestIds[0],
  );
});

const describe = memoizeLast(describeGuests);

function describeGuests(
  guests: Guest[],
  pageOrder: string,
  user: UserProfile,
  permission: BoardPermissions,
  myGuestId: string,
  followGuestId: string,
  followeeGuestIds: string[],
  presenterGuestId: string | undefined,
) {
  const pageIds = pageOrder.split(',');
  const isOnSeveralDevices = (userId: string) =>
    guests.filter((guest) => guest.getUserId() === userId).length > 1;

  const others = guests
    .filter((guest) => guest.getGuestId() !== myGuestId)
    .map(
      (guest): GuestAvatarInfo => ({
        data: createAvatar(guest),
        pageIndex: guest.getPageId() ? pageIds.indexOf(guest.getPageId()) + 1 : 0,
        permission: guest.getPermission(),
        isMultipleLogin: isOnSeveralDevices(guest.getUserId()),
      }),
    );
  const find = (id?: string) => others.find(({ data }) => data.guestId === id);
  const isFollower = ({ data }: GuestAvatarInfo) => followeeGuestIds.includes(data.guestId);

  const groups = [...groupBy(others, ({ data }) => data.userId).values()];
  const isFollowed = (group: GuestAvatarInfo[]) =>
    group.some(({ data }) => data.guestId === followGuestId);
  return {
    myGuestAvatar: {
      data: {
        ...createOfflineAvatarFromUser(user),
        guestId: myGuestId,
        deviceType: DeviceTypes.PAD,
      },
      permission,
      isMultipleLogin: isOnSeveralDevices(user.userId),
    } satisfies GuestAvatarInfo,
    otherGuestAvatars: groups.flat(),
    /** By user, the followed one first. */
    othersGuestAvatars: [
      ...groups.filter(isFollowed),
      ...groups.filter((group) => !isFollowed(group)),
    ],
    followeeGuestAvatars: others.filter(isFollower),
    notFolloweeGuestAvatars: others.filter((guest) => !isFollower(guest)),
    followGuestAvatar: find(followGuestId),
    presenterGuestAvatar: find(presenterGuestId),
  };
}
