import { useMemo } from 'react';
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

const guestsHere = memoizeLast((guests: Guest[], myGuestId: string, boardId: string) =>
  guests
    .filter(
      (guest) =>
        guest.getGuestId() === myGuestId || (boardId !== '' && guest.getBoardId() === boardId),
    )
    .sort(compareGuest),
);

/** All that is shown of guests. Their views, which change with every move, are the canvas's. */
const lookOf = (guest: Guest) =>
  JSON.stringify([
    guest.getGuestId(),
    guest.getUserId(),
    guest.getUserType(),
    guest.getDisplayName(),
    guest.getAvatarUrl(),
    guest.getUserAgent(),
    guest.getPageId(),
    guest.getPermission(),
  ]);
const lookAlike = (before: Guest[], after: Guest[]) =>
  before === after || before.map(lookOf).join() === after.map(lookOf).join();

const useGuestsHere = makeReader(
  ({ team, channel }) => guestsHere(team.guests, team.myGuestId, channel.activeBoard.boardId),
  lookAlike,
);

const useSurroundings = makeReader((state: AppState) => ({
  pages: state.quill.pages,
  user: getUserOrMock(state),
  permission: getActiveBoardPermission(state),
  myGuestId: state.team.myGuestId,
  followGuestId: state.team.followGuestId,
  followeeGuestIds: state.team.followeeGuestIds,
  presenterGuestId: state.team.presenterGuestIds[0],
}));

type Surroundings = ReturnType<typeof useSurroundings>;

/** Who is on the open board, and what they have to do with the user. */
export function useBoardGuestAvatarsInfo() {
  const guests = useGuestsHere();
  const surroundings = useSurroundings();
  return useMemo(() => describe(guests, surroundings), [guests, surroundings]);
}

function describe(guests: Guest[], around: Surroundings) {
  const { pages, user, permission, myGuestId, followGuestId } = around;
  const isOnSeveralDevices = (userId: string) =>
    guests.filter((guest) => guest.getUserId() === userId).length > 1;

  const others = guests
    .filter((guest) => guest.getGuestId() !== myGuestId)
    .map(
      (guest): GuestAvatarInfo => ({
        data: createAvatar(guest),
        pageIndex: pages.findIndex(({ pageId }) => pageId === guest.getPageId()) + 1,
        permission: guest.getPermission(),
        isMultipleLogin: isOnSeveralDevices(guest.getUserId()),
      }),
    );
  const find = (id?: string) => others.find(({ data }) => data.guestId === id);
  const isFollower = ({ data }: GuestAvatarInfo) => around.followeeGuestIds.includes(data.guestId);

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
      permission: permission as BoardPermissions,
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
    presenterGuestAvatar: find(around.presenterGuestId),
  };
}
