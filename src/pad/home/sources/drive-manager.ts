/*
 * Holds what the drive dialog does: making a drive the default, disconnecting and connecting. The
 * functions that need the store go through makePerformer, and useDriveManagerModalHelper gathers
 * them for the rows.
 */
import { askFor } from '#common/ask-for';
import {
  actions,
  type DriveSource,
  getApi,
  inTurn,
  isDriveSource,
  Log,
  makePerformer,
  type Performing,
} from '#core';
import { connectDrive } from '../../account/drives/connect-drive';
import { useUpdateSourceHandler } from '../../boards/sources/update-source';
import { useSource } from '../../boards/sources/use-sources';
import { T } from '../../i18n';
import { showToast, useOnlyNewest } from '../../kit';

/**
 * A failure ends in a toast and false, not in a rejection, so callers only have to look at the
 * result.
 */
async function makeDefault({ dispatch }: Performing, provider: DriveSource): Promise<boolean> {
  try {
    await inTurn('default drive', () => getApi().updateDefaultNetDrive(provider));
    dispatch(actions.source.sagaUpdateConnectedSource());
    return true;
  } catch (error) {
    showToast(T('toast-setting-failed'));
    Log.debug('update default netDrive failed: ', error);
    return false;
  }
}

const useMakeDefault = makePerformer(makeDefault);

const useDisconnect = makePerformer((store, provider: DriveSource) =>
  askFor(store, actions.source.sagaDisconnectSource(provider), {
    done: T('left-me-disconnected-success'),
    failed: T('left-me-disconnected-fail'),
  }),
);

export function useDriveManagerModalHelper(onClose: () => void) {
  const { source } = useSource();
  const { updateSourceHandler } = useUpdateSourceHandler();
  const makeDefault = useMakeDefault();
  const noteQuestion = useOnlyNewest();
  return {
    async onSelectPress(provider: DriveSource): Promise<void> {
      const counts = noteQuestion();
      // Someone who is on a drive moves to the picked one without waiting for the service; from
      // other sources only the default changes.
      if (isDriveSource(source)) updateSourceHandler(provider);
      // After a failure the dialog stays open for another try, and an answer that a newer pick has
      // overtaken doesn't close it.
      if ((await makeDefault(provider)) && counts()) onClose();
    },
    onDisconnectPress: useDisconnect(),
    onConnectPress: connectDrive,
  };
}
