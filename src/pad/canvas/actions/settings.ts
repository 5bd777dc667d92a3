/*
 * Gathers the entries that lead to settings, for the board and for the application, and one for
 * feedback. Those for settings only raise a flag in the ui state that makes a modal visible. The
 * laser is switched on the spot instead, through two entries that take turns.
 */
import { type AppState, actions, type Performing } from '#core';
import { isActiveBoardEditable } from '../../accessors';
import { askForFeedback } from '../../account/feedback';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import * as icons from '../../kit/icons';
import type { CanvasAction } from './canvas-action';

const isLaserShown = ({ ui }: AppState) => ui.showLaser;

/**
 * Takes the wanted value first and gives back a run function, so both laser entries share one way
 * of switching.
 */
const showLaser =
  (isShown: boolean) =>
  ({ dispatch }: Performing) => {
    // Written to storage as well as to the state, as the state alone would be gone with the
    // running application.
    StorageManager.saveShowLaserState(isShown);
    dispatch(actions.ui.setShowLaser(isShown));
  };

/** What is set for the open board, and for the application from there. */
export const settingsActions = {
  ofBoard: {
    Icon: icons.BoardSettingsSvg,
    testId: 'canvas-setting',
    getText: () => T('dropdown-canvas-setting', { id: 'canvas-setting' }),
    isOffered: isActiveBoardEditable,
    run: ({ dispatch }) => dispatch(actions.ui.setCanvasSettingModalVisible(true)),
  },
  showLaser: {
    Icon: icons.LaserSvg,
    testId: 'laser-setting',
    getText: () => T('dropdown-canvas-setting-show-laser'),
    // Only one of the two laser entries is offered at a time, which lets them share a test id.
    isOffered: (state) => !isLaserShown(state),
    run: showLaser(true),
  },
  hideLaser: {
    Icon: icons.LaserSvg,
    testId: 'laser-setting',
    getText: () => T('dropdown-canvas-setting-hide-laser'),
    isOffered: isLaserShown,
    run: showLaser(false),
  },
  ofApplication: {
    Icon: icons.SettingsDynamicSvg,
    testId: 'home-setting',
    getText: () => T('dropdown-canvas-setting', { id: 'home-setting' }),
    run: ({ dispatch }) => dispatch(actions.ui.setSettingModalVisible(true)),
  },
  feedback: {
    Icon: icons.FeedbackDynamicSvg,
    testId: 'submit-feedback',
    getText: () => T('dropdown-canvas-setting', { id: 'submit-feedback' }),
    run: askForFeedback,
  },
} satisfies Record<string, CanvasAction>;
