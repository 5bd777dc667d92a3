/*
 * Asks for the name of a folder and has it made or renamed. The store holds the request, an
 * optional callback and whether the dialog shows; the form lives inside and adds the permission
 * for a new folder. On confirmation useNameFolder fills in the team, starts the naming, runs the
 * callback and then waits for the outcome to choose a toast. The dialog doesn't wait for any of
 * this.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import {
  actions,
  FolderShareTypes,
  getActiveTeamOrMock,
  makePerformer,
  type NameFolderCallback,
  type NameFolderRequest,
  useActiveTeam,
  useAppDispatch,
  useIsHomeVisible,
  useShallowEqualSelector,
} from '#core';
import { fullDriveText } from '../../account/drives/full-drive';
import { T } from '../../i18n';
import { FastModal, InputModal, radius, showToast, space } from '../../kit';
import { FolderPermissionDropdown } from './folder-permission-dropdown';
import { nameFolder } from './name-folder';

/** Names the folder of a request, which is that of the active team unless it says otherwise. */
const useNameFolder = makePerformer(
  async (
    store,
    asked: NameFolderRequest,
    name: string,
    shareType: FolderShareTypes,
    callback?: NameFolderCallback,
  ) => {
    // The team is settled before anything is awaited, so switching teams meanwhile doesn't send
    // the folder elsewhere.
    const teamId = asked.teamId ?? getActiveTeamOrMock(store.getState()).teamId;
    const request = { ...asked, teamId };
    // A full drive has a text of its own, which takes the place of the general one.
    const tell = (error: unknown, failed: string) => showToast(fullDriveText(error) ?? failed);
    // Started but not awaited yet: the callback below runs while the service is still being asked,
    // so it learns the name that was asked for and not whether it was taken.
    const naming = nameFolder(store, request, name, shareType);
    callback?.(request, name);
    if (request.type !== 'create') {
      // This is the old name, which the folder keeps if renaming fails. A rename that succeeds
      // shows no toast.
      const { name: folderName } = request.channel;
      await naming.catch((error) =>
        tell(error, T('toast-folder-failed', { id: 'rename', folderName })),
      );
      return;
    }
    try {
      // The toast names the folder as it was made, whereas the failure below has just the name
      // that was typed.
      const { channel } = await naming;
      showToast(T('left-channel-new-folder-success', { folderName: channel.name }));
    } catch (error) {
      tell(error, T('left-channel-new-folder-failed', { folderName: name }));
    }
  },
);

/** Asks for the name of a new folder, or for another one for a folder. */
export function NameFolderModal() {
  const { visible, nameFolderObj, callback } = useShallowEqualSelector(
    ({ ui }) => ui.nameFolderInfo,
  );
  // The home has to be visible for this dialog, which is why its effectFlag differs from that of
  // the dialog for boards.
  const isHomeVisible = useIsHomeVisible();
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setNameFolderModal(false));
  return (
    <FastModal
      visible={visible}
      animationType="slide"
      effectFlag={isHomeVisible}
      onRequestClose={close}
    >
      {nameFolderObj && (
        <NameFolder request={nameFolderObj} callback={callback} onRequestClose={close} />
      )}
    </FastModal>
  );
}

interface NameFolderProps {
  request: NameFolderRequest;
  callback?: NameFolderCallback;
  onRequestClose: () => void;
}

/** Exists only while the dialog is open, so that each folder starts with the usual permission. */
function NameFolder({ request, callback, onRequestClose }: NameFolderProps) {
  const { isWorkspace, iconUrl } = useActiveTeam();
  // It is passed on even where the dropdown isn't shown, as for a new folder outside a workspace.
  // A rename ignores it.
  const [permission, setPermission] = useState<FolderShareTypes>(FolderShareTypes.TEAM_EDIT);
  const nameFolder = useNameFolder();
  // TypeScript narrows the request by this constant, which is what allows reading request.channel
  // for the title and the starting text.
  const isNew = request.type === 'create';
  return (
    <InputModal
      title={T(isNew ? 'modal-create-folder-title' : 'modal-rename-folder-title')}
      textStart={isNew ? '' : request.channel.name}
      positiveText={T('default-done')}
      positiveCallback={(text) => nameFolder(request, text.trim(), permission, callback)}
      onRequestClose={onRequestClose}
      containerStyle={styles.box}
      infoComponent={
        isNew &&
        isWorkspace && (
          <View style={styles.permission}>
            <Image source={{ uri: iconUrl }} style={styles.icon} />
            <FolderPermissionDropdown
              activePermission={permission}
              onPermissionChanged={setPermission}
            />
          </View>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  box: { width: 400 },
  permission: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  icon: { width: 28, aspectRatio: 1, borderRadius: radius.round },
});
