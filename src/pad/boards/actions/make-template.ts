/*
 * Makes a template by handing `makeBoard` the place for templates and a message for failure, which
 * is worked out only when needed, so that it fits the state at that time.
 */
import { actions, type NewBoardOptions, type Performing, SmartChannels } from '#core';
import { T } from '../../i18n';
import { guestRefusal } from './guest-refusal';
import { makeBoard } from './make-board';

/** An empty template, which opens for whoever makes it to be drawn. */
export const makeTemplate = (
  store: Performing,
  options: NewBoardOptions,
  onMade?: () => void,
): Promise<void> =>
  makeBoard(
    store,
    actions.channel.sagaNewBoard(SmartChannels.TEMPLATES, '', options),
    { failed: () => guestRefusal(store.getState()) ?? T('create-canvas-custom-failed') },
    ({ errMsg }) => {
      if (errMsg === 'success') onMade?.();
    },
  );
