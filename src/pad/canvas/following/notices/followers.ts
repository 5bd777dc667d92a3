import { useRef } from 'react';
import { actions, EventNames, makePerformer, useMyGuestId, useStopFollow } from '#core';
import { useBusEvent } from '../../../kit';

const useCountFollower = makePerformer((store, followeeId: string, followerId: string) => {
  const { myGuestId, followeeGuestIds } = store.getState().team;
  const isFollower = followeeId !== '' && followeeId === myGuestId;
  if (isFollower === followeeGuestIds.includes(followerId)) return;
  const others = followeeGuestIds.filter((guestId) => guestId !== followerId);
  store.dispatch(actions.team.setFolloweeGuestsIds(isFollower ? [...others, followerId] : others));
});

/** Who follows whom, as far as it was told since they are known. */
type Followees = ReadonlyMap<string, string>;

/** Those whom the user follows, directly or through others, if that leads back to the user. */
const useFindCircle = makePerformer((store, followees: Followees): string[] => {
  const { guests, myGuestId, followGuestId } = store.getState().team;
  const circle: string[] = [];
  let guestId = followGuestId;
  while (guestId !== myGuestId) {
    const guest = guests.find((present) => present.getGuestId() === guestId);
    if (!guest || circle.includes(guestId)) return [];
    circle.push(guestId);
    guestId = followees.get(guestId) ?? guest.getFolloweeId();
  }
  return circle;
});

/** Keeps count of those who follow the user. */
export function useFollowers(): void {
  const count = useCountFollower();
  const findCircle = useFindCircle();
  const stopFollow = useStopFollow();
  const myGuestId = useMyGuestId();
  const followees = useRef(new Map<string, string>());
  useBusEvent(EventNames.SET_GUEST_FOLLOWEE, (followeeId, followerId) => {
    count(followeeId, followerId);
    followees.current.set(followerId, followeeId);
    // Those who follow each other would never come to rest. All of them know which one gives way.
    const circle = findCircle(followees.current);
    if (circle.length > 0 && circle.every((guestId) => myGuestId < guestId)) stopFollow();
  });
}
