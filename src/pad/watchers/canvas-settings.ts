import { useEffect, useRef } from 'react';
import { actions, makePerformer, useAppDispatch, useApplePencil } from '#core';
import { useAuthState } from '../accessors';
import { type SettingChoice, type SettingValue, settingChoices } from '../account/settings/choices';

const { doubleTap, smartTexts, smartObjects } = settingChoices;

/** To be called when the state has forgotten the user. */
const useForgetSettings = makePerformer(({ getState }) => {
  const forget = <Value extends SettingValue>({ values, ...choice }: SettingChoice<Value>) => {
    const usual = values.find((value) => value === choice.current(getState()));
    if (usual) choice.tellCanvas?.(usual);
  };
  forget(doubleTap);
  forget(smartTexts);
  forget(smartObjects);
});

/** The canvas outlives its user: what was chosen must not hold for the next, but the pencil is still there. */
export function useCanvasSettingWatcher(): void {
  const dispatch = useAppDispatch();
  const { userId } = useAuthState();
  const forgetSettings = useForgetSettings();
  useEffect(() => (userId ? forgetSettings : undefined), [userId, forgetSettings]);

  const isPencilInUse = useApplePencil();
  const known = useRef(isPencilInUse);
  useEffect(() => {
    if (userId) known.current = isPencilInUse;
    else dispatch(actions.ui.setApplePencil(known.current));
  }, [userId, isPencilInUse, dispatch]);
}
