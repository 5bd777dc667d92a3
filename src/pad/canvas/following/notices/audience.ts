import { useEffect, useEffectEvent, useRef } from 'react';
import { actions, EventNames, useAppDispatch, useFollowInfo, useStopFollow } from '#core';
import { SetSpotlightAction } from '#protocol';
import { usePresentationState } from '../../../accessors';
import { useBusEvent } from '../../../kit';
import { useBoardGuestAvatarsInfo } from '../guest-avatars';

/** Whoever watches a presentation leaves it together with its presenter. */
export function useAudience(): void {
  const dispatch = useAppDispatch();
  const { presentationOn } = usePresentationState();
  const { followGuestId, presenterGuestIds } = useFollowInfo();
  const { otherGuestAvatars } = useBoardGuestAvatarsInfo();
  const stopFollow = useStopFollow();

  // Kept here: the state has forgotten the presenter by the time that the end is told.
  const watchedId = useRef('');
  useEffect(() => {
    if (!presentationOn) watchedId.current = '';
    else if (followGuestId && followGuestId === presenterGuestIds[0]) {
      watchedId.current = followGuestId;
    }
  }, [presentationOn, followGuestId, presenterGuestIds]);

  const leave = useEffectEvent(() => {
    if (followGuestId === watchedId.current) stopFollow();
    watchedId.current = '';
    dispatch(actions.ui.setPresentationOn(false));
    dispatch(actions.quill.setActiveFrameId(''));
  });

  // Whichever call a presenter ends, nobody counts as presenting any more.
  useBusEvent(EventNames.SET_SPOTLIGHT_ACTION, ({ guestId, spotlightAction }) => {
    const isEnd = spotlightAction === SetSpotlightAction.Action.STOP;
    if (isEnd && guestId === watchedId.current) leave();
  });
  useEffect(() => {
    const isHere = otherGuestAvatars.some(({ data }) => data.guestId === watchedId.current);
    if (watchedId.current && !isHere) leave();
  }, [otherGuestAvatars]);
}
