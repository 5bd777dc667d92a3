import { actions, EventNames, makePerformer, useMyGuestId } from '#core';
import { useBusEvent, useOnChange } from '../../../kit';

const useCountFollower = makePerformer((store, followeeId: string, followerId: string) => {
  const { myGuestId, followeeGuestIds } = store.getState().team;
  const isFollower = followeeId !== '' && followeeId === myGuestId;
  if (isFollower === followeeGuestIds.includes(followerId)) return;
  const others = followeeGuestIds.filter((guestId) => guestId !== followerId);
  store.dispatch(actions.team.setFolloweeGuestsIds(isFollower ? [...others, followerId] : others));
});

const useForgetFollowers = makePerformer(({ dispatch }) => {
  dispatch(actions.team.setFolloweeGuestsIds([]));
});

/** Keeps count of those who follow the user. Whoever followed them before a reconnection must do so anew. */
export function useFollowers(): void {
  useBusEvent(EventNames.SET_GUEST_FOLLOWEE, useCountFollower());
  useOnChange(useMyGuestId(), useForgetFollowers());
}
