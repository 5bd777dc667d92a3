/*
 * Turns the texts that the camera reads into one of two requests: to open a shared board, or to
 * let another device in. Both take their `counts` check from the same source and consult it after
 * the answer, before they touch the router. Failures end in a toast and a log entry, so neither
 * promise needs to be awaited by the caller.
 */
import { useEffect, useRef } from 'react';
import { EventBus, getApi, Log } from '#core';
import { PhoneEventNames, useTeams } from '../accessors';
import { offerBoard } from '../boards/offer-board';
import { T } from '../i18n';
import { closeUnasked, SCREEN, showToast, useOnlyNewest } from '../kit';
import { router } from '../router';
import { linkIdIn, readScannedCode } from './scanned-code';

const KEY = 'ScanPage';

/** Milliseconds until the scanner closes after it has let a device in. */
const PAUSE = 1000;

/** The function that does what the codes ask for which the camera sees, once for each. */
export function useScannedCodes(): (text: string) => void {
  const [team] = useTeams().teams;
  // Only the latest text is remembered: codes A, A, B, A lead to three requests.
  const lastText = useRef('');
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  // A timer that outlived the hook could pop a scanner opened later.
  useEffect(() => () => clearTimeout(closing.current), []);

  const noteQuestion = useOnlyNewest();

  const letIn = async (requestId: string, counts: () => boolean) => {
    // `approve` comes first, so its failure is told even to somebody who has left.
    if (!(await approve(requestId)) || !counts()) return;
    clearTimeout(closing.current);
    closing.current = setTimeout(() => closeUnasked(SCREEN, () => router.pop(KEY)), PAUSE);
  };

  return (text) => {
    if (!text || text === lastText.current) return;
    // Noted before parsing, so an unreadable code that stays in view is told once.
    lastText.current = text;
    try {
      const { action, data } = readScannedCode(text);
      if (action === 'share') offerShared(linkIdIn(data), team?.teamId, noteQuestion());
      if (action === 'login') letIn(data, noteQuestion());
    } catch (error) {
      showToast(T('ScanPage', { id: 'QRCodeFailed' }));
      Log.info('parse qr code data failed: ', error);
    }
  };
}

/** Tells listeners that an answer is awaited. */
async function withLoading<Answer>(answer: Promise<Answer>): Promise<Answer> {
  EventBus.default.emit(PhoneEventNames.SHOW_LOADING, true);
  try {
    return await answer;
  } finally {
    // Also runs when the request fails, else the loading sign would stay.
    EventBus.default.emit(PhoneEventNames.SHOW_LOADING, false);
  }
}

/** Whoever has left the scanner meanwhile is asked nothing. */
async function offerShared(
  linkId: string,
  teamId: string | undefined,
  counts: () => boolean,
): Promise<void> {
  try {
    const request = getApi().openBoardSharedLink({ codeOrLinkId: linkId, teamId });
    const { board } = await withLoading(request);
    if (!counts()) return;
    if (!board) {
      showToast(T('ScanPage', { id: 'GetFailed' }));
    } else if (board.isDeleted) {
      showToast(T('toast-board-deleted'));
    } else {
      // The scanner goes first, so that the offer does not lie above it.
      router.pop(KEY);
      offerBoard({ board, byQRCode: true });
    }
  } catch (error) {
    if (counts()) showToast(T('MoreAlert', { id: 'GetFailed' }));
    Log.info(`open board by code ${linkId} failed: `, error);
  }
}

/** Lets a device that waits for it act for the user. */
async function approve(requestId: string): Promise<boolean> {
  try {
    const { success } = await withLoading(getApi().loginBoardByRequestId({ requestId }));
    if (success) return true;
  } catch (error) {
    Log.info(`Login board by requestId ${requestId} failed: `, error);
  }
  // Reached by a thrown error as well as by an answer without success.
  showToast(T('ScanPage', { id: 'LoginFailed' }));
  return false;
}
