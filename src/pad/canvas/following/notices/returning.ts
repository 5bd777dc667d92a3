import { useEffect, useEffectEvent, useRef } from 'react';
import {
  makePerformer,
  useActiveBoardId,
  useFollowInfo,
  useGuests,
  useIsHomeVisible,
  useSetFollowAndStopSpotlight,
} from '#core';
import { hideToast } from '../../../kit';
import { comebacks } from '../comebacks';
import { PRESENTATION_TOAST } from '../invitations';

const useIsLeading = makePerformer(
  ({ getState }) => getState().team.spotlightMeStart || getState().ui.presentationOn,
);

/** Goes on following those who are back after they have lost the connection. */
export function useReturning(): void {
  const guests = useGuests();
  const boardId = useActiveBoardId();
  const { followGuestId } = useFollowInfo();
  const isHomeVisible = useIsHomeVisible();
  const isLeading = useIsLeading();
  const follow = useSetFollowAndStopSpotlight();
  const followedId = useRef('');

  const look = useEffectEvent(() => {
    comebacks.see(guests);
    if (followGuestId !== followedId.current) comebacks.end(followedId.current, 'follow');
    followedId.current = followGuestId;
    if (followGuestId) return comebacks.decide(followGuestId, 'follow');
    const returned = guests.find((guest) => comebacks.holds(guest.getGuestId(), 'follow'));
    const guestId = returned?.getGuestId() ?? '';
    // They are on their way to the board.
    if (!returned || returned.getBoardId() === '') return;
    comebacks.end(guestId, 'follow');
    if (returned.getBoardId() !== boardId || isHomeVisible || isLeading()) return;
    hideToast(PRESENTATION_TOAST);
    follow(guestId);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what it looks at.
  useEffect(() => look(), [guests, followGuestId]);
  useEffect(() => () => comebacks.forget(), []);
}
