import { actions, useAppDispatch, useIsHomeVisible, useShallowEqualSelector } from '#core';
import { T } from '../../i18n';
import { DoubleConfirm, FastModal, ThemedText, textStyles } from '../../kit';
import { useDeleteFolder } from '../actions/delete-folder';

/** Asks before a folder is deleted, which can't be undone. */
export function DeleteFolderModal() {
  const { visible, folder } = useShallowEqualSelector(({ ui }) => ui.deleteFolderModalInfo);
  const isHomeVisible = useIsHomeVisible();
  const dispatch = useAppDispatch();
  const deleteFolder = useDeleteFolder();
  const close = () => dispatch(actions.ui.setDeleteFolderModal(false));
  return (
    <FastModal
      visible={visible}
      animationType="slide"
      effectFlag={isHomeVisible}
      onRequestClose={close}
    >
      <DoubleConfirm
        title={T('modal-delete-folder-title', { name: folder?.name ?? '' })}
        info={T(
          folder?.teamId ? 'modal-delete-team-folder-info' : 'modal-delete-personal-folder-info1',
        )}
        positiveText={T('default-delete')}
        isDestructive
        positiveCallback={() => folder && deleteFolder(folder)}
        onRequestClose={close}
      >
        {!folder?.teamId && (
          <ThemedText value={T('modal-delete-personal-folder-info2')} style={textStyles.body} />
        )}
      </DoubleConfirm>
    </FastModal>
  );
}
