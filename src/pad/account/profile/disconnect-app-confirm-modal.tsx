/*
 * Shows the question while the store says so, and disconnects the drive named there once the user
 * agrees. The store holds both the visibility and the drive, so whoever opens the modal sets them
 * together. The outcome is told by one of two messages.
 */
import { askFor } from '#common/ask-for';
import {
  actions,
  type DriveSource,
  makePerformer,
  useAppDispatch,
  useIsHomeVisible,
  useShallowEqualSelector,
} from '#core';
import { T } from '../../i18n';
import { DoubleConfirm, FastModal } from '../../kit';

const useDisconnect = makePerformer((store, provider: DriveSource) =>
  askFor(store, actions.source.sagaDisconnectSource(provider), {
    done: T('confirm-disconnected-success'),
    failed: T('confirm-disconnected-fail'),
  }),
);

/** Asks before the boards of a cloud drive leave the home. */
export function DisconnectAppConfirmModal() {
  const { visible, provider } = useShallowEqualSelector(
    ({ ui }) => ui.disconnectAppConfirmModalInfo,
  );
  const dispatch = useAppDispatch();
  const disconnect = useDisconnect();
  // Passes no drive, only the wish to hide.
  const close = () => dispatch(actions.ui.setDisconnectAppConfirmModal(false));
  // No drive need be set while the modal is closed; the name is then empty and the positive button
  // does nothing.
  const appName = provider ? T('network-drive-name', { id: provider }) : '';
  return (
    <FastModal
      visible={visible}
      animationType="slide"
      effectFlag={useIsHomeVisible()}
      onRequestClose={close}
    >
      <DoubleConfirm
        title={T('confirm-disconnect-app-modal-title', { appName })}
        info={T('confirm-disconnect-app-modal-label', { appName })}
        isDestructive
        positiveText={T('confirm-disconnect-app-modal-commit')}
        positiveCallback={() => provider && disconnect(provider)}
        negativeText={T('default-cancel')}
        onRequestClose={close}
      />
    </FastModal>
  );
}
