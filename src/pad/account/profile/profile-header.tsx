/*
 * Shows the user's picture with the upload menu on it, and beside it the name and, if there is
 * one, the mail address. The name is not edited in place: the link next to it sets a flag in the
 * store, which opens the dialog for it. On a narrow screen the gap between picture and facts comes
 * from the kit's spacing instead.
 */
import { StyleSheet, View } from 'react-native';
import { actions, useAppDispatch, useAuthUserAvatar } from '#core';
import { useAuthState } from '../../accessors';
import { T } from '../../i18n';
import {
  AvatarView,
  space,
  TextLink,
  ThemedText,
  textStyles,
  useAppThemeDesign,
  useIsNarrow,
} from '../../kit';
import { AvatarUploadDropdown } from './avatar-upload-dropdown';

/** Who the user is for others. */
export function ProfileHeader() {
  const dispatch = useAppDispatch();
  const { themeColors } = useAppThemeDesign();
  const { avatar } = useAuthUserAvatar();
  // An account without an address has an empty one, and its label and line are then left out.
  const { user, email } = useAuthState();
  // Shared by the name and the address, which this colour sets off from their labels.
  const muted = { color: themeColors.fill_2 };
  const isNarrow = useIsNarrow();
  return (
    <View style={[styles.header, isNarrow && styles.narrow]}>
      <AvatarView avatar={avatar} role="group" style={styles.avatar}>
        <AvatarUploadDropdown />
      </AvatarView>
      <View style={styles.facts}>
        <ThemedText value={T('modal-personal-profile-name')} style={styles.label} />
        <View style={styles.name}>
          <ThemedText
            value={user.displayName}
            numberOfLines={1}
            style={[textStyles.label, muted]}
          />
          <TextLink
            value={T('modal-personal-profile-edit')}
            onPress={() => dispatch(actions.ui.setNameUserModal(true))}
            style={styles.edit}
          />
        </View>
        {email !== '' && (
          <>
            <ThemedText
              value={T('modal-personal-profile-email')}
              style={[styles.label, styles.next]}
            />
            <ThemedText value={email} style={[textStyles.label, muted]} />
          </>
        )}
      </View>
    </View>
  );
}

/**
 * Stands both between picture and facts and under the header; a narrow screen replaces only the
 * former.
 */
const SIDES = 56;

/**
 * The name gets one line and may be cut, while the edit link does not shrink.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SIDES,
    marginHorizontal: space.l,
    marginTop: space.xs,
    marginBottom: SIDES,
  },
  narrow: { gap: space.l },
  avatar: { width: 104 },
  facts: { flex: 1, gap: space.xxs },
  label: { ...textStyles.label, fontWeight: '500' },
  name: { flexDirection: 'row', alignItems: 'center', gap: space.s },
  edit: { ...textStyles.label, flexShrink: 0 },
  next: { marginTop: space.l },
});
