import { T } from '../../i18n';
import { DoubleConfirm, showDialog } from '../../kit';

export interface NoEditPermissionModalProps {
  /** The boards were dragged from a list that doesn't show where they lie, whatever the folder. */
  isFromOtherList?: boolean;
  onRequestClose: () => void;
}

/** Boards can't be put into a folder that the user may only look at. */
export const NoEditPermissionModal = ({
  isFromOtherList = false,
  onRequestClose,
}: NoEditPermissionModalProps) => (
  <DoubleConfirm
    title={T(isFromOtherList ? 'no-filing-from-here-title' : 'no-edit-permission-modal-title')}
    info={T(isFromOtherList ? 'no-filing-from-here-info' : 'no-edit-permission-modal-content')}
    positiveText={T('default-i-understand')}
    onRequestClose={onRequestClose}
  />
);

export const showNoEditPermission = (
  reason: Pick<NoEditPermissionModalProps, 'isFromOtherList'> = {},
) =>
  showDialog(({ hide }) => <NoEditPermissionModal {...reason} onRequestClose={hide} />, {
    disableCloseByOutClick: true,
  });
