import { useEffect, useEffectEvent, useRef } from 'react';
import {
  makePerformer,
  useActiveBoardId,
  useFollowInfo,
  useGuests,
  useIsHomeVisible,
  useSetFollowAndStopSpotlight,
} from '#core';
import { usePresentationState } from '../../../accessors';
import { hideToast, useBusEvent } from '../../../kit';
import { comebacks, ways } from '../comebacks';
import { PRESENTATION_TOAST } from '../invitations';

const useIsLeading = makePerformer(
  ({ getState }) => getState().team.spotlightMeStart || getState().ui.presentationOn,
);

/** Goes on following those who are back after they have lost the connection. */
export function useReturning(): void {
  const guests = useGuests();
  const boardId = useActiveBoardId();
  const { followGuestId, followPaused, presenterGuestIds } = useFollowInfo();
  const { presentationOn } = usePresentationState();
  const isHomeVisible = useIsHomeVisible();
  const isLeading = useIsLeading();
  const follow = useSetFollowAndStopSpotlight();
  const followedId = useRef('');
  const way = presentationOn ? 'watch presentation' : 'follow';
  const presenterId = presenterGuestIds[0] ?? '';

  const look = useEffectEvent(() => {
    comebacks.see(guests);
    const formerId = followedId.current;
    followedId.current = followGuestId;
    // Whoever has paused is left where they are.
    if (followPaused && followGuestId) return comebacks.followNobody();
    if (followGuestId) return comebacks.follow(followGuestId, way);
    comebacks.end(formerId, ...ways);
    const returned = guests.find((guest) => {
      const guestId = guest.getGuestId();
      const isShowing = guestId === presenterId && comebacks.holds(guestId, 'watch presentation');
      // Who followed a call goes on when it is told again: it may have ended meanwhile.
      const isChosen =
        comebacks.holds(guestId, 'follow') && !comebacks.holds(guestId, 'accept call');
      return isShowing || isChosen;
    });
    // They are on their way to the board.
    if (!returned || returned.getBoardId() === '') return;
    const guestId = returned.getGuestId();
    comebacks.end(guestId, ...ways);
    if (returned.getBoardId() !== boardId || isHomeVisible || isLeading()) return;
    hideToast(PRESENTATION_TOAST);
    follow(guestId);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what it looks at.
  useEffect(() => look(), [guests, followGuestId, followPaused, way, presenterId]);
  // Whoever goes their own way meanwhile isn't torn from there.
  useBusEvent('moved_on', () => comebacks.followNobody());
  useEffect(() => () => comebacks.forget(), []);
}
