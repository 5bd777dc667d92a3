/*
 * Keeps the join code of the open board through its life: fetched on a press, counted down each
 * second, dropped when it runs out. `joinCode` decides what a press does, for without one it
 * fetches and with one it copies. The time left is worked out anew from the moment of receipt, so
 * a late tick corrects itself.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { EventBus, getApi, isRefusal, Log, RudderStackEvent, RudderStackReporter } from '#core';
import { clipboard } from '#native/device/clipboard';
import { PadEventNames, useActiveBoard } from '../../../accessors';
import { T } from '../../../i18n';
import { showToast, useOneAtATime } from '../../../kit';
import type { JoinCodeInfo } from '../share-data';

/** Seconds for which a join code works. */
export const COUNT_DOWN_TIME = 300;

/** An answer that comes sooner needs no notice that it is awaited. */
const SOON = 300;

/**
 * Groups the code for reading: `123456789` becomes `123-456-789`.
 */
const formatCode = (code: string) => `${code.slice(0, 3)}-${code.slice(3, 6)}-${code.slice(6)}`;

/** By the clock: timers rest while the application is in the background. */
const secondsLeft = ({ time }: JoinCodeInfo) => COUNT_DOWN_TIME - (Date.now() - time) / 1000;

/**
 * A code received 290 seconds ago has 10 left and is valid; at exactly 300 it no longer is.
 */
const isValid = (info: JoinCodeInfo | null) => info !== null && secondsLeft(info) > 0;

/** The join code of the open board, for as long as it works. */
export function useShareCodeHandler(lastRequestCodeInfo: JoinCodeInfo | null) {
  const { activeBoard } = useActiveBoard();
  const { boardId, shareType } = activeBoard;
  const [joinCode, setJoinCode] = useState(
    isValid(lastRequestCodeInfo) ? lastRequestCodeInfo : null,
  );
  const [countdown, setCountdown] = useState(joinCode ? secondsLeft(joinCode) : COUNT_DOWN_TIME);
  const [pending, setPending] = useState(false);
  const [start] = useOneAtATime();

  // As an effect event it reads the current state without being a dependency of the effect that
  // runs the timer.
  const tick = useEffectEvent(() => {
    if (!joinCode) return;
    if (isValid(joinCode)) {
      setCountdown(secondsLeft(joinCode));
      return;
    }
    // Clearing the code also stops the timer, through the cleanup of the effect below.
    setJoinCode(null);
    showToast(T('share-modal-code-expired'));
  });
  useEffect(() => {
    if (!joinCode) return;
    const timer = setInterval(() => tick(), 1000);
    return () => clearInterval(timer);
  }, [joinCode]);

  const fetchCode = async () => {
    const notice = setTimeout(() => setPending(true), SOON);
    try {
      const code = await getApi().getWorkspaceBoardShareCode(boardId);
      const action = RudderStackEvent.shareEventActions.GENERATE_CODE;
      RudderStackReporter.shareReporter.report({
        action,
        linkOrCode: code,
        boardId,
        boardShareType: shareType,
      });
      const known = { code: formatCode(code), time: Date.now() };
      // Listeners get the code with its hyphens, whereas the report above holds it as the service
      // gave it.
      EventBus.default.emit(PadEventNames.SHARED_CODE_REQUEST, known.code, boardId);
      // Without this the bar would start with what was left of the previous code, until the first
      // tick.
      setCountdown(COUNT_DOWN_TIME);
      setJoinCode(known);
    } catch (error) {
      Log.error('Failed to get join code.', error);
      showToast(T(isRefusal(error) ? 'toast-get-code-refused' : 'toast-get-code-failed'));
    } finally {
      // Runs after success and failure alike; a quick answer thus cancels the notice before it
      // shows.
      clearTimeout(notice);
      setPending(false);
    }
  };

  const onShareCodeClick = () => {
    if (!joinCode) {
      void start(fetchCode);
      return;
    }
    clipboard.setString(joinCode.code);
    showToast({ text: T('share-modal-code-copied'), withCheck: true });
  };
  return { shareCode: joinCode?.code ?? '', countdown, pending, onShareCodeClick };
}
