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
import { useAtRest, usePresentationState } from '../../../accessors';
import { T } from '../../../i18n';
import { showToast, useBusEvent, useOnChange } from '../../../kit';
import { comebacks } from '../comebacks';
import { useBoardGuestAvatarsInfo } from '../guest-avatars';
import { CALL_TOAST } from '../invitations';

const { quill, team } = actions;

/** The caller may be heard of before their arrival on the board. */
const UNTIL_THEY_ARE_HERE = 100;
const TIME_TO_ANSWER = 5000;
const answers = ['accept call', 'refuse call'] as const;

/** Somebody asks everyone on the board to follow them. */
interface Call {
  readonly guestId: string;
  /** The canvases of those who follow are locked. */
  readonly isLocking: boolean;
  timer?: ReturnType<typeof setTimeout>;
  /** As it is shown, until it is answered. */
  invitation?: ToastOptions;
}

/** Invites the user to follow those who call, and lets go of the user when they end their call. */
export function useCalls(): void {
  const dispatch = useAppDispatch();
  const boardId = useActiveBoardId();
  const { myGuestId, followGuestId, spotlightedGuestId, spotlightMeStart } = useFollowInfo();
  const { presentationOn } = usePresentationState();
  const { otherGuestAvatars } = useBoardGuestAvatarsInfo();
  const isHomeVisible = useIsHomeVisible();
  const follow = useSetFollowAndStopSpotlight();
  const stopFollow = useStopFollow();
  const lockFor = useLock(followGuestId);
  const atRest = useAtRest();
  /** The latest, for as long as it goes on. */
  const call = useRef<Call>(undefined);

  const callerOf = ({ guestId }: Call) =>
    otherGuestAvatars.find(({ data }) => data.guestId === guestId)?.data;

  /** Hiding an invitation would accept it, so that another toast takes its place. */
  const withdraw = (notice: ToastOptions) => {
    if (call.current?.invitation) showToast({ ...notice, key: CALL_TOAST, mode: 'replace' });
    if (call.current) call.current.invitation = undefined;
  };
  const forget = () => {
    clearTimeout(call.current?.timer);
    call.current = undefined;
  };

  const accept = ({ guestId, isLocking }: Call) => {
    comebacks.decide(guestId, 'accept call');
    follow(guestId);
    lockFor(guestId, isLocking);
  };

  /** Whoever follows the caller anyway needn't be asked. */
  const joinIn = useEffectEvent((made: Call) => {
    if (call.current === made && followGuestId === made.guestId) accept(made);
  });

  /** Nobody is led away from what they lead, watch or have chosen since they were asked. */
  const giveWay = useEffectEvent(
    (made: Call, before: { followedId: string; wasCalling: boolean }) => {
      const hasChosen = followGuestId !== '' && followGuestId !== before.followedId;
      const hasCalled = spotlightMeStart && !before.wasCalling;
      if (call.current !== made || isHomeVisible) return;
      if (!presentationOn && !hasChosen && !hasCalled) accept(made);
    },
  );

  const invite = useEffectEvent((made: Call) => {
    made.timer = undefined;
    const caller = callerOf(made);
    if (!caller) return forget();
    const { guestId } = made;
    dispatch(team.setSpotlightedGuestId(guestId));
    if (guestId === followGuestId) return atRest(() => joinIn(made));
    if (isHomeVisible) return;
    const former = answers.find((each) => comebacks.holds(guestId, each));
    if (former) {
      comebacks.decide(guestId, former);
      const isFree = !presentationOn && !spotlightMeStart;
      if (former === 'accept call' && comebacks.holds(guestId, 'follow') && isFree) accept(made);
      return;
    }
    const before = { followedId: followGuestId, wasCalling: spotlightMeStart };
    const invitation = { avatar: caller, text: T('toast-follow-invite', { id: 'default' }) };
    made.invitation = invitation;
    const answering = (answer: () => void) => () => {
      if (call.current !== made || made.invitation !== invitation) return;
      made.invitation = undefined;
      answer();
    };
    showToast({
      ...invitation,
      key: CALL_TOAST,
      countDown: TIME_TO_ANSWER,
      withCountDownCircle: true,
      countDownCallback: answering(() => atRest(() => giveWay(made, before))),
      positiveText: T('default-follow'),
      positiveCallback: answering(() => accept(made)),
      negativeText: T('default-reject'),
      negativeCallback: answering(() => comebacks.decide(guestId, 'refuse call')),
    });
  });

  const end = useEffectEvent((guestId: string) => {
    comebacks.end(guestId, ...answers);
    if (call.current?.guestId === guestId) {
      withdraw({ text: T('toast-follow-invite-cancel') });
      forget();
    }
    if (followGuestId === guestId) stopFollow();
    if (spotlightedGuestId === guestId) dispatch(team.setSpotlightedGuestId(''));
  });

  useBusEvent(EventNames.SET_SPOTLIGHT_ACTION, (notice) => {
    const { guestId, spotlightBoardId, spotlightType, spotlightAction, lockFollower } = notice;
    const isPresentation = spotlightType === SetSpotlightAction.Type.PRESENTATION;
    if (guestId === myGuestId || isPresentation || spotlightBoardId !== boardId) return;
    if (spotlightAction === SetSpotlightAction.Action.STOP) return end(guestId);
    // Told again because the user's own connection broke: whoever has paused since is left in peace.
    if (call.current?.guestId === guestId && guestId === followGuestId) return;
    forget();
    const made: Call = { guestId, isLocking: lockFollower };
    made.timer = setTimeout(() => invite(made), UNTIL_THEY_ARE_HERE);
    call.current = made;
  });

  // Who has left the board, or looks for another one, isn't there to follow anybody.
  const leave = () => withdraw({ ...call.current?.invitation, countDown: 0 });
  useOnChange(boardId, () => {
    leave();
    forget();
  });
  useOnChange(isHomeVisible, () => {
    if (isHomeVisible) return leave();
    if (!call.current || call.current.timer) return;
    comebacks.end(call.current.guestId, 'accept call');
    invite(call.current);
  });

  const checkCaller = useEffectEvent(() => {
    const { current } = call;
    if (current && !current.timer && !callerOf(current)) end(current.guestId);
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
