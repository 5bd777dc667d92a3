/*
 * Puts the question before a folder is deleted, driven wholly by `ui.deleteFolderModalInfo` in the
 * store. Dispatching `setDeleteFolderModal(true, folder)` opens it, and closing dispatches
 * `false`. Confirming hands the folder to the function from `useDeleteFolder`. The wording follows
 * from the source in use and from whether the folder has a team.
 */
import {
  actions,
  type ChannelInfo,
  useAppDispatch,
  useIsHomeVisible,
  useIsPlimSource,
  useShallowEqualSelector,
} from '#core';
import { T } from '../../i18n';
import { DoubleConfirm, FastModal, ThemedText, textStyles } from '../../kit';
import { useDeleteFolder } from '../actions/delete-folder';

/**
 * The source is checked first: without a trash even a team folder gets the elsewhere text. A
 * folder that is undefined or has no `teamId` gets the personal text.
 */
function infoOf(folder: ChannelInfo | undefined, hasTrash: boolean) {
  if (!hasTrash) return 'modal-delete-folder-elsewhere-info';
  return folder?.teamId ? 'modal-delete-team-folder-info' : 'modal-delete-personal-folder-info1';
}

/** Asks before a folder is deleted, which can't be undone. */
export function DeleteFolderModal() {
  const { visible, folder } = useShallowEqualSelector(({ ui }) => ui.deleteFolderModalInfo);
  const isHomeVisible = useIsHomeVisible();
  const hasTrash = useIsPlimSource();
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
        info={T(infoOf(folder, hasTrash))}
        positiveText={T('default-delete')}
        isDestructive
        positiveCallback={() => folder && deleteFolder(folder)}
        onRequestClose={close}
      >
        {hasTrash && !folder?.teamId && (
          <ThemedText value={T('modal-delete-personal-folder-info2')} style={textStyles.body} />
        )}
      </DoubleConfirm>
    </FastModal>
  );
}
