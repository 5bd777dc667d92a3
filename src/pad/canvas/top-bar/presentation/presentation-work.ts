import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { shallowEqual } from 'react-redux';
import {
  type Avatar,
  actions,
  EventBus,
  makePerformer,
  NetStatuses,
  useActiveBoardId,
  useAppDispatch,
  useRemoveAllPresentationIds,
  useSetFollowAndStopSpotlight,
  useStopPresentationSpotlightAndStopFollow,
  wayToService,
} from '#core';
import {
  PadEventNames,
  useAtRest,
  useEffectFlag,
  useNetStatus,
  usePresentationState,
} from '../../../accessors';
import { T } from '../../../i18n';
import { hideToast, showToast, useBusEvent } from '../../../kit';
import { TipTypes } from '../../../tours';
import { comebacks } from '../../following/comebacks';
import { useBoardGuestAvatarsInfo } from '../../following/guest-avatars';
import { PRESENTATION_TOAST } from '../../following/invitations';

/** What becomes of presentations without a tap of the user. Stands apart, as it draws nothing. */
export function PresentationWork(): null {
  useFlags();
  /** Who accepts an invitation at home is on the way to the board, where the presentation goes on. */
  const isComing = useRef(false);
  useInvitation(isComing);
  useEndWithNetwork();
  useEndWithBoard(isComing);
  return null;
}

function useFlags(): void {
  const { presentationOn } = usePresentationState();
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(actions.ui.setPresentationIdle(presentationOn));
    // The only switch of the clean mode stands in a presentation.
    if (!presentationOn) dispatch(actions.ui.setCleanMode(false));
  }, [presentationOn, dispatch]);
}

const useIsFollowed = makePerformer(
  ({ getState }, guestId: string) => getState().team.followGuestId === guestId,
);

/** The callback answers whether the home went away for it. */
const useShowCanvas = makePerformer(({ dispatch, getState }): boolean => {
  const { ui, channel } = getState();
  // What its folder allows the user is known only there.
  for (const step of wayToService(getState(), channel.activeBoard.boardId)) dispatch(step);
  dispatch(actions.ui.setHomeVisible(false));
  return ui.homeVisible;
});

/** Others who start a presentation invite the user; whom the user follows anyway is joined at once. */
function useInvitation(isComing: RefObject<boolean>): void {
  const presenter = useBoardGuestAvatarsInfo().presenterGuestAvatar?.data;
  // Somebody who is back may have been followed again since this was drawn.
  const isFollowed = useIsFollowed();
  const join = useSetFollowAndStopSpotlight();
  const showCanvas = useShowCanvas();
  const atRest = useAtRest();
  const lastSeen = useRef<Avatar>(undefined);

  const meet = useEffectEvent((avatar?: Avatar) => {
    if (shallowEqual(avatar, lastSeen.current)) return;
    const formerId = lastSeen.current?.guestId ?? '';
    lastSeen.current = avatar;
    if (!avatar) {
      comebacks.end(formerId, 'refuse presentation');
      hideToast(PRESENTATION_TOAST);
      EventBus.default.emit(PadEventNames.HIDE_TIP, { type: TipTypes.PRESENTATION });
      return;
    }
    const { guestId } = avatar;
    if (isFollowed(guestId)) {
      atRest(() => {
        if (lastSeen.current?.guestId === guestId && isFollowed(guestId)) join(guestId);
      });
      return;
    }
    if (comebacks.holds(guestId, 'refuse presentation')) {
      comebacks.decide(guestId, 'refuse presentation');
      return;
    }
    showToast({
      key: PRESENTATION_TOAST,
      avatar,
      text: T('toast-follow-invite', { id: 'presentation' }),
      autoHide: false,
      positiveText: T('default-join'),
      positiveCallback() {
        isComing.current = showCanvas();
        join(guestId);
      },
      negativeText: T('default-reject'),
      negativeCallback() {
        comebacks.decide(guestId, 'refuse presentation');
        EventBus.default.emit(PadEventNames.SHOW_TIP, { type: TipTypes.PRESENTATION });
      },
    });
  });
  useEffect(() => meet(presenter), [presenter]);
}

function useEndWithNetwork(): void {
  const { netStatus } = useNetStatus();
  const { presentationOn } = usePresentationState();
  const stop = useStopPresentationSpotlightAndStopFollow();
  const removePresenters = useRemoveAllPresentationIds();
  const end = useEffectEvent(() => {
    if (presentationOn) showToast(T('toast-stop-presentation-by-net'));
    stop();
  });
  useEffect(() => {
    if (netStatus === NetStatuses.Valid) return;
    end();
    removePresenters();
  }, [netStatus, removePresenters]);
  useBusEvent('presentation_replaced', () => end());
}

/** Neither a presentation nor a call to follow outlives the visit to its board. */
function useEndWithBoard(isComing: RefObject<boolean>): void {
  const visit = useEffectFlag();
  const boardId = useActiveBoardId();
  const stop = useStopPresentationSpotlightAndStopFollow();
  const lastBoardId = useRef(boardId);
  const end = useEffectEvent(() => {
    if (!isComing.current) stop(lastBoardId.current);
    isComing.current = false;
    lastBoardId.current = boardId;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each visit ends what went on in the last
  useEffect(end, [visit]);
}
