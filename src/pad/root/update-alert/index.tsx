/*
 * Turns the version status in the store into a numbered level and shows a dialog for two of the
 * levels. The component remembers the highest level reached in its own state, so a status that
 * falls back doesn't change what is shown.
 */
import { useState } from 'react';
import { Linking } from 'react-native';
import { buildSettings, Log, VersionStatues } from '#core';
import { useVersionState } from '../../accessors';
import { T } from '../../i18n';
import { DoubleConfirm, FastModal } from '../../kit';

/**
 * The order of the numbers matters, as a level is only replaced by a higher one. DeprecatedHide
 * lies between the two that show the dialog: after it, Deprecated (1) no longer counts, but
 * NotSupported (3) still does.
 */
export const UpdateAlertLevels = {
  UpToDate: 0,
  Deprecated: 1,
  /** The user has seen that the version is deprecated. */
  DeprecatedHide: 2,
  NotSupported: 3,
} as const;
export type UpdateAlertLevels = (typeof UpdateAlertLevels)[keyof typeof UpdateAlertLevels];

const { UpToDate, Deprecated, DeprecatedHide, NotSupported } = UpdateAlertLevels;

const levels: Readonly<Record<VersionStatues, UpdateAlertLevels>> = {
  [VersionStatues.UPTODATE]: UpToDate,
  [VersionStatues.DEPRECATED]: Deprecated,
  [VersionStatues.NOTSUPPORT]: NotSupported,
};

/** Says once that there is a newer version, and for as long as it holds that this one is too old. */
export function UpdateAlertModal() {
  const needed = levels[useVersionState().versionState.status];
  const [level, setLevel] = useState<UpdateAlertLevels>(UpToDate);
  // Set while rendering, so React renders again at once, and the condition then fails. Closing
  // sets 2: with 1 needed the dialog stays shut, with 3 needed the next render raises the level to
  // 3 again.
  if (needed > level) setLevel(needed);

  const isNotSupported = level === NotSupported;
  const onPositive = () => {
    Linking.openURL(buildSettings.storePage).catch((error) => Log.errorNR(error));
  };
  return (
    <FastModal
      visible={level === Deprecated || isNotSupported}
      animationType="slide"
      withBackgroundClose={false}
    >
      <DoubleConfirm
        withClose={false}
        title={T('update-alert', { id: isNotSupported ? 'not-supported' : 'deprecated' })}
        info={T('update-alert', { id: isNotSupported ? 'not-supported-info' : 'deprecated-info' })}
        positiveText={T('update-alert', { id: 'update-now' })}
        positiveCallback={onPositive}
        negativeText={isNotSupported ? T('default-got-it') : undefined}
        onRequestClose={() => setLevel(DeprecatedHide)}
      />
    </FastModal>
  );
}
