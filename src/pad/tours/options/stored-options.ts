/*
 * Makes hooks whose functions save a choice to storage and then dispatch it to the store. Both
 * steps are needed: the store updates what is on the screen, storage keeps the choice.
 */
import { actions, makePerformer, type ToolbarPensStyles, type ViewTypes } from '#core';
import { StorageManager } from '../../data/settings';

/** For this device. */
export const useSetPensStyle = makePerformer(({ dispatch }, style: ToolbarPensStyles) => {
  StorageManager.savePensStyle(style);
  dispatch(actions.ui.setToolbarPensStyle(style));
});

/** For whoever is signed in on it. */
export const useSetViewType = makePerformer(({ dispatch, getState }, type: ViewTypes) => {
  const userId = getState().auth.result?.user.userId ?? '';
  StorageManager.saveUserDefaultViewType(userId, type);
  dispatch(actions.ui.setDefaultCanvasView(type));
});
