import {
  actions,
  type NewBoard,
  type NewBoardOptions,
  type Performing,
  SmartChannels,
} from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { guestRefusal } from './guest-refusal';
import { makeBoard } from './make-board';

/** An empty template, which opens for whoever makes it to be drawn. */
export const makeTemplate = (
  store: Performing,
  options: NewBoardOptions,
  onMade?: () => void,
): Promise<void> =>
  makeBoard<NewBoard>(
    store,
    (answer) => actions.channel.sagaNewBoard(SmartChannels.TEMPLATES, '', options, answer),
    ({ errMsg }) => {
      if (errMsg === 'success') onMade?.();
      else showToast(guestRefusal(store.getState()) ?? T('create-canvas-custom-failed'));
    },
  );
