import { actions, EventNames, makePerformer } from '#core';
import { useBusEvent } from '../../../kit';

const useCountFollower = makePerformer((store, followeeId: string, followerId: string) => {
  const { myGuestId, followeeGuestIds } = store.getState().team;
  const isFollower = followeeId !== '' && followeeId === myGuestId;
  if (isFollower === followeeGuestIds.includes(followerId)) return;
  const others = followeeGuestIds.filter((guestId) => guestId !== followerId);
  store.dispatch(actions.team.setFolloweeGuestsIds(isFollower ? [...others, followerId] : others));
});

/** Keeps count of those who follow the user. */
export function useFollowers(): void {
  useBusEvent(EventNames.SET_GUEST_FOLLOWEE, useCountFollower());
}
