/*
 * Brings stored settings into the state, anew for each user. useSettingWatcher gives showSettings
 * a function that waits for one reading, tells the canvas if the setting matters there, and then
 * dispatches the action. The readings all start at once and don't wait for each other, so each is
 * shown as soon as it is there.
 */
import { useEffect } from 'react';
import { actions, useAppDispatch, type ViewAction } from '#core';
import { useAuthState } from '../accessors';
import { settingChoices } from '../account/settings/choices';
import { StorageManager } from '../data/settings';
import { whileWanted } from '../kit';

const { smartTexts, smartObjects, doubleTap } = settingChoices;

/** Takes a setting to the canvas, if it matters there, and then into the state. */
type Show = <Value>(
  reading: Promise<Value | null>,
  create: (value: Value) => ViewAction,
  tellCanvas?: (value: Value) => void,
) => void;

function showSettings(userId: string, show: Show): void {
  const { quill, ui } = actions;
  const stored = StorageManager;
  show(stored.getShowLaserState(), ui.setShowLaser);
  show(stored.getPensStyle(), ui.setToolbarPensStyle);
  // The two settings above are stored without a user and show before anybody signs in; the ones
  // below need the id to be found.
  if (!userId) return;

  show(
    stored.getUserCanvasFollowLockFollowersScreen(userId),
    quill.setCanvasFollowLockFollowersScreen,
  );
  show(stored.getUserCanvasFollowAvatarShow(userId), quill.setCanvasFollowAvatarShow);
  show(stored.getUserSettingColorFormat(userId), ui.setColorFormat);
  show(stored.getUserDefaultViewType(userId), ui.setDefaultCanvasView);
  show(stored.getUserSettingToolbarPosition(userId), ui.setToolbarPosition);
  show(stored.getUserSettingPaginationPosition(userId), ui.setPaginationPosition);
  show(
    stored.getUserSettingSmartTextConvertMode(userId),
    ui.setSmartTextConvertMode,
    smartTexts.tellCanvas,
  );
  show(
    stored.getUserSettingSmartObjectConvertMode(userId),
    ui.setSmartObjectConvertMode,
    smartObjects.tellCanvas,
  );
  show(
    stored.getUserSettingPencilDoubleTapType(userId),
    ui.setApplePencilDoubleTapType,
    doubleTap.tellCanvas,
  );
}

/** What was stored, also by an earlier run, holds from the moment the user is known. */
export function useSettingWatcher(): void {
  const dispatch = useAppDispatch();
  const { userId } = useAuthState();

  useEffect(
    () =>
      whileWanted((isWanted) => {
        showSettings(userId, async (reading, create, tellCanvas) => {
          const value = await reading;
          // Asked only after the wait, since the user may have changed meanwhile and the value
          // would be somebody else's. Null leaves the state as it is, while a stored false is a
          // choice and passes.
          if (!isWanted() || value === null) return;
          tellCanvas?.(value);
          dispatch(create(value));
        });
      }),
    [userId, dispatch],
  );
}
