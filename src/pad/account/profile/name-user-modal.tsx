import {
  actions,
  getUserOrMock,
  makePerformer,
  useAppDispatch,
  useIsHomeVisible,
  useShallowEqualSelector,
} from '#core';
import { T } from '../../i18n';
import { FastModal, InputModal, showToast } from '../../kit';

const useRenameUser = makePerformer(({ dispatch, getState }, name: string) => {
  if (name !== getUserOrMock(getState()).displayName) {
    dispatch(
      actions.auth.sagaRenameUser(name.trim(), ({ errMsg }) => {
        if (errMsg !== 'success') showToast(T('modal-personal-profile-rename-failed'));
      }),
    );
  }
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
