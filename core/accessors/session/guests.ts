/*
 * Gives views the guests of the session, the state of following and presenting, and the avatars on
 * each board. Most accessors read the team state directly. Avatars take a longer path: guests are
 * grouped by board, each record is turned into an avatar once, and the result is compared by
 * looks, so that a mere move of a guest does not draw a board again.
 */
import { useEffect } from 'react';
import type * as pb from '#protocol';
import { memoizeLast } from '../../base/memoize-last';
import type { BoardInfo } from '../../model/boards/board-info';
import type { Avatar } from '../../model/guests/avatar';
import { createAvatar } from '../../model/guests/create-avatar';
import { guestsByBoardId } from '../../model/guests/guest-groups';
import { team } from '../../store/actions/team';
import { makeReader, useAppDispatch } from '../make-accessor';

export const useGuests = makeReader(({ team }) => team.guests);
export const useGuestInfo = makeReader(({ team: { myGuestId, guests } }) => ({
  myGuestId,
  guests,
}));
export const useMyGuestId = makeReader(({ team }) => team.myGuestId);

export const useFollowInfo = makeReader(({ team }) => ({
  followeeGuestIds: team.followeeGuestIds,
  followGuestId: team.followGuestId,
  followPaused: team.followPaused,
  spotlightedGuestId: team.spotlightedGuestId,
  myGuestId: team.myGuestId,
  presenterGuestIds: team.presenterGuestIds,
  spotlightMeStart: team.spotlightMeStart,
}));
export const useFollowGuestId = makeReader(({ team }) => team.followGuestId);
export const useFolloweeGuestIds = makeReader(({ team }) => team.followeeGuestIds);
export const useCanvasFollowConfig = makeReader(({ quill }) => ({
  canvasFollowAvatarShow: quill.canvasFollowAvatarShow,
  canvasFollowLockScreen: quill.canvasFollowLockScreen,
  canvasFollowLockFollowersScreen: quill.canvasFollowLockFollowersScreen,
}));

export const usePresenterGuestIds = makeReader(({ team }) => team.presenterGuestIds);
export const useIsPresenter = makeReader(({ team }) =>
  team.presenterGuestIds.includes(team.myGuestId),
);
export const useAudienceIdInfos = makeReader(({ team }) => team.audiences);
export const useLastPresentationGuestId = makeReader(({ team }) => team.lastPresentationGuestId);

const useSpotlight = makeReader(({ team: { spotlightedGuestId, guests } }) => ({
  spotlightedGuestId,
  isHere: guests.some((guest) => guest.getGuestId() === spotlightedGuestId),
}));

/** A spotlighted guest who has left loses the spotlight. */
export function useGetSpotlightedGuestId(): string {
  const { spotlightedGuestId, isHere } = useSpotlight();
  const dispatch = useAppDispatch();
  // The store is changed only after drawing, as a dispatch while drawing would disturb other
  // views. Until then the return value below already hides the guest who has left.
  useEffect(() => {
    if (spotlightedGuestId && !isHere) dispatch(team.setSpotlightedGuestId(''));
  }, [spotlightedGuestId, isHere, dispatch]);
  return isHere ? spotlightedGuestId : '';
}

/**
 * Keyed by the record itself, so an entry can go once nothing else holds that record. A record
 * changed in place would keep its old avatar.
 */
const avatars = new WeakMap<pb.Guest, Avatar>();

/** Whoever moves becomes another record; nobody else's avatar has to be made again. */
function avatarOf(guest: pb.Guest): Avatar {
  const avatar = avatars.get(guest) ?? createAvatar(guest);
  avatars.set(guest, avatar);
  return avatar;
}

const avatarsByBoardId = memoizeLast(
  (guests: pb.Guest[]) =>
    new Map([...guestsByBoardId(guests)].map(([id, present]) => [id, present.map(avatarOf)])),
);

/** Boards show avatars without regard to their order. */
function lookAlike(before: Avatar[], after: Avatar[]): boolean {
  // Looking guests up by identifier makes the order irrelevant: me, ann, bob and ann, bob, me are
  // alike if their looks are. The equal length catches a guest who left, since the check below
  // only goes through those present now. When eve joins, 3 against 4 already differs.
  const seen = new Map(before.map((avatar) => [avatar.guestId, avatar]));
  return (
    before.length === after.length &&
    after.every(({ guestId, avatarUrl, color, displayName, initials }) => {
      const held = seen.get(guestId);
      return (
        held?.avatarUrl === avatarUrl &&
        held.color === color &&
        held.displayName === displayName &&
        held.initials === initials
      );
    })
  );
}

/** Everybody who is on the board, the user included. */
export const useBoardGuestAvatars = makeReader(
  ({ team }, { boardId }: Pick<BoardInfo, 'boardId'>) =>
    avatarsByBoardId(team.guests).get(boardId) ?? [],
  lookAlike,
);
