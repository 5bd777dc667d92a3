import { actions, EventNames, makePerformer, useFollowInfo, useStopFollow } from '#core';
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
  const count = useCountFollower();
  const { myGuestId, followGuestId } = useFollowInfo();
  const stopFollow = useStopFollow();
  useBusEvent(EventNames.SET_GUEST_FOLLOWEE, (followeeId, followerId) => {
    count(followeeId, followerId);
    // Two who chose each other at once would never come to rest. Both know which of them gives way.
    const isMutual = followeeId === myGuestId && followerId === followGuestId;
    if (isMutual && myGuestId < followerId) stopFollow();
  });
}
