/*
 * Asks somebody without an account to sign in, in a modal whose visibility the parent owns.
 * Confirming dispatches the opening of the login modal, while closing goes through onRequestClose,
 * which both the modal and the dialog inside it receive.
 */
import { actions, useAppDispatch } from '#core';
import { T } from '../../i18n';
import { DoubleConfirm, FastModal } from '../../kit';

interface RequestLoginModalProps {
  visible: boolean;
  onRequestClose: () => void;
}

/** Cloud drives belong to accounts. */
export function RequestLoginModal({ visible, onRequestClose }: RequestLoginModalProps) {
  const dispatch = useAppDispatch();
  return (
    <FastModal visible={visible} animationType="slide" onRequestClose={onRequestClose}>
      <DoubleConfirm
        withClose={false}
        title={T('request-login-modal', { id: 'title' })}
        info={T('request-login-modal', { id: 'content' })}
        positiveText={T('default-sign-in')}
        positiveCallback={() => dispatch(actions.ui.setLoginModalVisible(true))}
        onRequestClose={onRequestClose}
      />
    </FastModal>
  );
}
