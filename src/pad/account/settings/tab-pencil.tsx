/*
 * Offers the double tap of the pencil and a switch for working without one. The switch says the
 * opposite of what the store keeps, so the value is negated both when it is read and when it is
 * set.
 */
import { actions, makePerformer, useApplePencil } from '#core';
import { canvasModule } from '#native/canvas/module';
import { T } from '../../i18n';
import { SettingOptionRow } from '../option-rows/setting-option-row';
import { ChoiceRow } from './choice-row';
import { settingChoices } from './choices';

/** Not kept here: the canvas tells by itself once a pencil is in use. */
const useSetPencilUse = makePerformer(({ dispatch }, isUsed: boolean) => {
  // The native canvas and the store are told together, or the switch would differ from the canvas.
  canvasModule.setApplePencil(isUsed);
  dispatch(actions.ui.setApplePencil(isUsed));
});

export function TabPencil() {
  const setPencilUse = useSetPencilUse();
  return (
    <>
      <ChoiceRow choice={settingChoices.doubleTap} />
      <SettingOptionRow
        text={T('modal-general-settings-no-pencil')}
        info={T('modal-general-settings-no-pencil-info')}
        switchInfo={{
          activeValue: !useApplePencil(),
          onSwitchChanged: (isFingerUsed) => setPencilUse(!isFingerUsed),
        }}
      />
    </>
  );
}
