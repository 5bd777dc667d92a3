import { useEffect, useEffectEvent, useRef } from 'react';
import type { ToastOptions } from '#common/toast-options';
import {
  actions,
  EventNames,
  useActiveBoardId,
  useAppDispatch,
  useFollowInfo,
  useIsHomeVisible,
  useSetFollowAndStopSpotlight,
  useStopFollow,
} from '#core';
import { SetSpotlightAction } from '#protocol';
import { T } from '../../../i18n';
import { showToast, useBusEvent, useOnChange } from '../../../kit';
import { comebacks } from '../comebacks';
import { useBoardGuestAvatarsInfo } from '../guest-avatars';
import { CALL_TOAST } from '../invitations';

const { quill, team } = actions;

/** The caller may be heard of before their arrival on the board. */
const UNTIL_THEY_ARE_HERE = 100;
const TIME_TO_ANSWER = 5000;

/** Somebody asks everyone on the board to follow them. */
interface Call {
  guestId: string;
  /** The canvases of those who follow are locked. */
  isLocking: boolean;
  timer?: ReturnType<typeof setTimeout>;
  /** As it is shown. */
  invitation?: ToastOptions;
}

/** Invites the user to follow those who call, and lets go of the user when they end their call. */
export function useCalls(): void {
  const dispatch = useAppDispatch();
  const boardId = useActiveBoardId();
  const { myGuestId, followGuestId, spotlightedGuestId } = useFollowInfo();
  const { otherGuestAvatars } = useBoardGuestAvatarsInfo();
  const isHomeVisible = useIsHomeVisible();
  const follow = useSetFollowAndStopSpotlight();
  const stopFollow = useStopFollow();
  const lockFor = useLock(followGuestId);
  /** The latest, until it is answered or over. */
  const call = useRef<Call>(undefined);

  const callerOf = ({ guestId }: Call) =>
    otherGuestAvatars.find(({ data }) => data.guestId === guestId)?.data;

  /** Hiding an invitation would accept it, so that another toast takes its place. */
  const withdraw = (notice: ToastOptions) => {
    clearTimeout(call.current?.timer);
    if (call.current?.invitation) showToast({ ...notice, key: CALL_TOAST, mode: 'replace' });
    call.current = undefined;
  };

  const accept = useEffectEvent((accepted: Call) => {
    if (call.current !== accepted) return;
    call.current = undefined;
    follow(accepted.guestId);
    lockFor(accepted.guestId, accepted.isLocking);
  });

  const invite = useEffectEvent((asked: Call) => {
    const caller = callerOf(asked);
    if (!caller) {
      call.current = undefined;
      return;
    }
    dispatch(team.setSpotlightedGuestId(asked.guestId));
    if (asked.guestId === followGuestId) return accept(asked);
    if (isHomeVisible || comebacks.holds(asked.guestId, 'refuse call')) return;
    asked.invitation = {
      avatar: caller,
      text: T('toast-follow-invite', { id: 'default' }),
    };
    showToast({
      ...asked.invitation,
      key: CALL_TOAST,
      countDown: TIME_TO_ANSWER,
      withCountDownCircle: true,
      countDownCallback: () => accept(asked),
      positiveText: T('default-follow'),
      positiveCallback: () => accept(asked),
      negativeText: T('default-reject'),
      negativeCallback() {
        if (call.current === asked) call.current = undefined;
        comebacks.decide(asked.guestId, 'refuse call');
      },
    });
  });

  const end = useEffectEvent((guestId: string) => {
    comebacks.end(guestId, 'refuse call');
    if (call.current?.guestId === guestId) withdraw({ text: T('toast-follow-invite-cancel') });
    if (followGuestId === guestId) stopFollow();
    if (spotlightedGuestId === guestId) dispatch(team.setSpotlightedGuestId(''));
  });

  useBusEvent(EventNames.SET_SPOTLIGHT_ACTION, (notice) => {
    const { guestId, spotlightBoardId, spotlightType, spotlightAction, lockFollower } = notice;
    const isPresentation = spotlightType === SetSpotlightAction.Type.PRESENTATION;
    if (guestId === myGuestId || isPresentation || spotlightBoardId !== boardId) return;
    if (spotlightAction === SetSpotlightAction.Action.STOP) return end(guestId);
    clearTimeout(call.current?.timer);
    const made: Call = { guestId, isLocking: lockFollower };
    made.timer = setTimeout(() => invite(made), UNTIL_THEY_ARE_HERE);
    call.current = made;
  });

  // Who has left the board, or looks for another one, isn't there to follow anybody.
  const leave = () => withdraw({ ...call.current?.invitation, countDown: 0 });
  useOnChange(boardId, leave);
  useOnChange(isHomeVisible, () => isHomeVisible && leave());

  const checkCaller = useEffectEvent(() => {
    const { current } = call;
    if (current?.invitation && !callerOf(current)) end(current.guestId);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller may have left.
  useEffect(checkCaller, [otherGuestAvatars]);
  useEffect(() => () => clearTimeout(call.current?.timer), []);
}

/** Locks the canvas for a caller, and unlocks it as soon as the user follows them no more. */
function useLock(followGuestId: string): (guestId: string, isLocking: boolean) => void {
  const dispatch = useAppDispatch();
  const lockedFor = useRef('');
  useEffect(() => {
    if (!lockedFor.current || lockedFor.current === followGuestId) return;
    lockedFor.current = '';
    dispatch(quill.setCanvasFollowLockScreen(false));
  }, [followGuestId, dispatch]);
  return (guestId, isLocking) => {
    lockedFor.current = isLocking ? guestId : '';
    dispatch(quill.setCanvasFollowLockScreen(isLocking));
  };
}
