/*
 * Puts the brushes, the palette and the tips back to their defaults, each after a confirmation. A
 * row opens the dialog; confirming runs the reset with the store and then closes the settings.
 * Brushes and colors are changed in the store and saved from the same copy, while the tips have no
 * part in the store and are announced by an event.
 */
import {
  actions,
  defaultDarkDiyBrushList,
  defaultDiyBrushColorList,
  defaultDiyBrushList,
  EventBus,
  makePerformer,
  type Performing,
  UserTypes,
  useIsHomeVisible,
} from '#core';
import { PadEventNames, preferenceKeeper } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import { DoubleConfirm, showDialog, ThemedText, useOnChange } from '../../kit';
import { SettingOptionRow } from '../option-rows/setting-option-row';

/** What is kept for the user of an account, and without one for the device. */
const accountOf = ({ getState }: Performing) => {
  const user = getState().auth.result?.user;
  // A user of another type counts as having no account, just as no user at all does.
  return user?.userType === UserTypes.NORMAL ? user.userId : undefined;
};

function resetToolbar(store: Performing): void {
  const brushes = store.getState().ui.isDarkMode ? defaultDarkDiyBrushList : defaultDiyBrushList;
  // Copied brush by brush, so that the shared default objects don't end up in the store.
  const brushSets = brushes.map((brush) => ({ ...brush }));
  store.dispatch(actions.quill.setDiyBrushList(brushSets));
  void preferenceKeeper.save({ brushSets }, accountOf(store));
}

function resetPalette(store: Performing): void {
  const colors = defaultDiyBrushColorList.map((color) => ({ ...color }));
  store.dispatch(actions.quill.setDiyBrushColorList(colors));
  // The store gets whole colors, the saved preference their names alone.
  void preferenceKeeper.save({ colorPalette: colors.map(({ name }) => name) }, accountOf(store));
}

function resetTips(): void {
  StorageManager.resetAppTipRead();
  EventBus.default.emit(PadEventNames.RESET_TIP);
}

/**
 * Each `id` is also the stem of two more text keys, `-info` for the row and `-confirm` for the
 * dialog, so a new entry needs all three texts. `isFinal` adds the warning that it can't be undone
 * and marks the dialog as destructive.
 */
const resets = [
  { id: 'modal-general-settings-reset-toolbar', reset: resetToolbar, isFinal: true },
  { id: 'modal-general-settings-reset-palette', reset: resetPalette, isFinal: true },
  { id: 'modal-general-settings-reset-tip', reset: resetTips, isFinal: false },
] as const;
type Reset = (typeof resets)[number];

const useReset = makePerformer((store, { reset }: Reset) => reset(store));

/** `onRequestClose` leaves the settings, so that the user sees what has come back. */
export function TabReset({ onRequestClose }: { onRequestClose: () => void }) {
  const perform = useReset();
  const confirm = (reset: Reset) =>
    showDialog(({ hide }) => (
      <ResetConfirm
        {...reset}
        onConfirm={() => {
          perform(reset);
          onRequestClose();
        }}
        onRequestClose={hide}
      />
    ));
  return resets.map((reset) => (
    <SettingOptionRow
      key={reset.id}
      text={T(reset.id)}
      info={T(`${reset.id}-info`)}
      action={{ label: T('default-reset'), onPress: () => confirm(reset) }}
    />
  ));
}

interface ResetConfirmProps extends Pick<Reset, 'id' | 'isFinal'> {
  onConfirm: () => void;
  onRequestClose: () => void;
}

function ResetConfirm({ id, isFinal, onConfirm, onRequestClose }: ResetConfirmProps) {
  useOnChange(useIsHomeVisible(), onRequestClose);
  return (
    <DoubleConfirm
      title={T(id)}
      info={T(`${id}-confirm`)}
      infoNode={
        isFinal && <ThemedText value={` ${T('info-can-not-undo')}`} style={{ fontWeight: '500' }} />
      }
      isDestructive={isFinal}
      positiveText={T('default-reset')}
      positiveCallback={onConfirm}
      negativeText={T('default-cancel')}
      onRequestClose={onRequestClose}
    />
  );
}
