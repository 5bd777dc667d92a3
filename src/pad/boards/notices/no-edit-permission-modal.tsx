import { T } from '../../i18n';
import { DoubleConfirm, showDialog } from '../../kit';

export interface NoEditPermissionModalProps {
  onRequestClose: () => void;
}

/** Boards can't be put into a folder that the user may only look at. */
export const NoEditPermissionModal = ({ onRequestClose }: NoEditPermissionModalProps) => (
  <DoubleConfirm
    title={T('no-edit-permission-modal-title')}
    info={T('no-edit-permission-modal-content')}
    positiveText={T('default-i-understand')}
    onRequestClose={onRequestClose}
  />
);

export const showNoEditPermission = () =>
  showDialog(({ hide }) => <NoEditPermissionModal onRequestClose={hide} />, {
    disableCloseByOutClick: true,
  });
