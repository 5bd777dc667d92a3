/*
 * Lets the user edit their display name, starting from the current one, and asks the service for
 * the change. The component itself writes nothing to the store but the closing of the dialog, and
 * only a failure has a message.
 */
import { askFor } from '#common/ask-for';
import {
  actions,
  getUserOrMock,
  makePerformer,
  useAppDispatch,
  useIsHomeVisible,
  useShallowEqualSelector,
} from '#core';
import { T } from '../../i18n';
import { FastModal, InputModal } from '../../kit';

const useRenameUser = makePerformer((store, name: string) => {
  // Confirming the name as it was asks nothing of the service.
  if (name === getUserOrMock(store.getState()).displayName) return;
  // Spaces at either end are cut off, so ' Maya ' is sent as 'Maya'.
  askFor(store, actions.auth.sagaRenameUser(name.trim()), {
    failed: T('modal-personal-profile-rename-failed'),
  });
});

export function NameUserModal() {
  const dispatch = useAppDispatch();
  const rename = useRenameUser();
  const name = useShallowEqualSelector((state) => getUserOrMock(state).displayName);
  const close = () => dispatch(actions.ui.setNameUserModal(false));
  return (
    <FastModal
      visible={useShallowEqualSelector(({ ui }) => ui.nameUserModalInfo.visible)}
      animationType="slide"
      effectFlag={useIsHomeVisible()}
      onRequestClose={close}
    >
      <InputModal
        title={T('name-board-modal-title')}
        textStart={name}
        positiveText={T('default-done')}
        positiveCallback={rename}
        onRequestClose={close}
      />
    </FastModal>
  );
}
