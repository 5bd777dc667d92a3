import { type Asked, askFor, type Words } from '#common/ask-for';
import {
  type ActionCallback,
  actions,
  type ChannelInfo,
  type MayOpen,
  type Performing,
} from '#core';
import { openingAtRest } from '../../accessors';
import { T } from '../../i18n';
import { hideToast, showToast } from '../../kit';
import { showDriveToast } from '../sources/toast-if-drive';
import { guestRefusal } from './guest-refusal';
import { isReadyToCopy } from './is-ready-to-copy';

/** Ends the waiting for the board that was asked for last. */
let endWaiting = () => {};

/**
 * Has a board made and shows it, unless the user has opened one meanwhile. It goes on until the
 * board is there, so that what was pressed takes no second press, or until another one is asked for: of
 * requests that follow each other at once, only the last is answered.
 */
export function makeBoard<Made>(
  store: Performing,
  asked: Asked<Made> & { mayOpen: MayOpen | undefined },
  words: Words,
  onAnswer?: ActionCallback<Made>,
): Promise<void> {
  const openBoardId = () => store.getState().channel.activeBoard.boardId;
  const before = openBoardId();
  const isFree = openingAtRest(store);
  let opens = true;
  const mayOpen = async () => {
    opens = await isFree();
    return opens;
  };
  endWaiting();
  showDriveToast(store, T('toast-creating-board'));
  const patient = { ...asked, mayOpen };
  return new Promise((resolve) => {
    endWaiting = resolve;
    const follow: ActionCallback<Made> = (result) => {
      resolve();
      onAnswer?.(result);
      const isOtherOpen = ![before, ''].includes(openBoardId());
      if (result.errMsg !== 'success' || isOtherOpen || !opens) return;
      store.dispatch(actions.ui.setHomeVisible(false));
    };
    askFor(store, patient, words, follow);
  });
}

/** A board that begins like the template, with all that was just put there. */
export async function makeFromTemplate(
  store: Performing,
  templateId: string,
  place?: ChannelInfo,
): Promise<void> {
  const failed = () => guestRefusal(store.getState()) ?? T('action-create-from-template-failed');
  const key = 'creating-board';
  const isReady = await isReadyToCopy(store, templateId, () =>
    showToast({ key, text: T('toast-creating-board'), autoHide: false }),
  );
  hideToast(key);
  if (!isReady) {
    showToast(failed());
    return;
  }
  await makeBoard(store, actions.channel.sagaNewBoardFromTemplate(templateId, place), { failed });
}
