/*
 * Puts a strip with a menu over the user's picture and sends a newly picked picture to the
 * service. A choice in the menu runs one of the pickers, and the path and type it gives go on to
 * the upload. When the upload succeeds, the avatar kept for the open board is renewed as well, so
 * that the two do not drift apart.
 */
import { StyleSheet } from 'react-native';
import { askFor } from '#common/ask-for';
import { Avatar, actions, Log, makePerformer, useIsHomeVisible } from '#core';
import { fileModule } from '#native/file';
import { type PickedAvatar, photoModule } from '#native/photo';
import { T } from '../../i18n';
import {
  Dropdown,
  DropdownItem,
  space,
  ThemedText,
  Touchable,
  textStyles,
  uiColors,
  WHITE,
} from '../../kit';

/** Where a picture can come from. Each of them fails when the user gives up. */
const pickers: Readonly<Record<'camera' | 'photo' | 'file', () => Promise<PickedAvatar>>> = {
  camera: () => photoModule.selectAvatarFromCamera(),
  photo: () => photoModule.selectAvatarFromPhoto(),
  file: () => fileModule.selectAvatarFromFile(),
};
const sources = ['camera', 'photo', 'file'] as const;

const useUpload = makePerformer((store, { path, mime }: PickedAvatar) => {
  // The uri, type and name by which React Native describes a file to upload; the name is the same
  // for each picture.
  const file = { uri: path, type: mime, name: 'name' };
  const words = { failed: T('modal-personal-profile-avatar-upload-failed') };
  askFor(store, actions.auth.sagaUploadAvatarFile(file), words, ({ errMsg, data }) => {
    // How the others on the open board see the user.
    const { myAvatar } = store.getState().ui;
    // Without a board there is no avatar in the store to renew, and a failed upload must leave the
    // old one as it is.
    if (errMsg !== 'success' || !myAvatar) return;
    // Spread last, the answer's fields replace the old ones, and the fields it lacks stay.
    store.dispatch(actions.ui.setMyAvatar(new Avatar({ ...myAvatar, ...data })));
  });
});

/** Lies over the lower edge of the user's picture. */
export function AvatarUploadDropdown() {
  const upload = useUpload();
  const isHomeVisible = useIsHomeVisible();
  const pick = async (source: keyof typeof pickers) => {
    try {
      upload(await pickers[source]());
    } catch (error) {
      // Giving up rejects the picker's promise, so it ends here with a log line and no message to
      // the user.
      Log.info('No picture was picked:', error);
    }
  };
  return (
    <Dropdown
      position="bottom-right"
      offset={below}
      effectFlag={isHomeVisible}
      trigger={
        <Touchable feedback="fade" style={styles.strip}>
          <ThemedText
            value={T('modal-personal-profile-upload')}
            numberOfLines={1}
            style={styles.label}
          />
        </Touchable>
      }
    >
      {sources.map((source) => (
        <DropdownItem
          key={source}
          id={source}
          textLabel={T('modal-personal-profile-avatar-dropdown', { id: source })}
          onChoose={() => void pick(source)}
        />
      ))}
    </Dropdown>
  );
}

const below = { x: 0, y: space.xxs };

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: uiColors.gray1,
  },
  label: { ...textStyles.note, fontWeight: '500', color: WHITE },
});
