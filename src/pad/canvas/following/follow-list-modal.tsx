/*
 * Shows the other guests on the board in a titled dialog, one row for each, and follows the one
 * that is tapped. FollowList takes the guests from useBoardGuestAvatarsInfo and draws a
 * FollowListRow for each; the row starts the following itself and then asks for the dialog to
 * close. The request to close is handed down from the owner, who also holds the visibility.
 */
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import {
  AvatarView,
  space,
  ThemedText,
  TitledDialog,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useTallBox,
} from '../../kit';
import { DeviceIcon } from './device-icon';
import { type GuestAvatarInfo, useBoardGuestAvatarsInfo } from './guest-avatars';
import { deviceTextOf, getGuestInfoText, joinTexts, nameOf } from './guest-texts';
import { useFollowGuest } from './use-follow-guest';

interface FollowListModalProps {
  visible: boolean;
  onRequestClose: () => void;
}

/** Everybody on the board, to choose whom to follow. */
export const FollowListModal = ({ visible, onRequestClose }: FollowListModalProps) => (
  <TitledDialog
    visible={visible}
    title={T('modal-follow-title')}
    effectFlag={useEffectFlag()}
    onRequestClose={onRequestClose}
    style={[useTallBox(), styles.box]}
  >
    <FollowList onRequestClose={onRequestClose} />
  </TitledDialog>
);

/**
 * Draws a line above each row but the first, so three guests have two lines between them. The
 * footer stands outside the scrolled part and stays in view.
 */
function FollowList({ onRequestClose }: Pick<FollowListModalProps, 'onRequestClose'>) {
  const { themeColors } = useAppThemeDesign();
  // Listed by guest, not by user: somebody with two devices has two rows, which is why the rows
  // are keyed by guestId.
  const { otherGuestAvatars } = useBoardGuestAvatarsInfo();
  return (
    <>
      <ScrollView style={styles.list}>
        {otherGuestAvatars.map((guestAvatar, index) => (
          <Fragment key={guestAvatar.data.guestId}>
            {index > 0 && <View style={[styles.line, { backgroundColor: themeColors.border_3 }]} />}
            <FollowListRow guestAvatar={guestAvatar} onRequestClose={onRequestClose} />
          </Fragment>
        ))}
      </ScrollView>
      <ThemedText
        value={T('modal-follow-footer-info')}
        style={[styles.footer, { color: themeColors.fill_2 }]}
      />
    </>
  );
}

interface FollowListRowProps {
  guestAvatar: GuestAvatarInfo;
  onRequestClose: () => void;
}

/** A tap follows the guest, also one who is followed already. */
function FollowListRow({ guestAvatar, onRequestClose }: FollowListRowProps) {
  const { themeColors } = useAppThemeDesign();
  const follow = useFollowGuest();
  // The device badge is drawn just for people who are there more than once, where the name alone
  // doesn't tell the rows apart.
  const { data, isMultipleLogin } = guestAvatar;
  return (
    <Touchable
      feedback="tint"
      onPress={() => {
        // The guest goes by id, which picks one device of a user who has several.
        follow(data.guestId);
        onRequestClose();
      }}
      style={styles.row}
    >
      <View aria-hidden>
        <AvatarView avatar={data} style={styles.avatar} />
        {isMultipleLogin && (
          <View style={styles.device}>
            <DeviceIcon deviceType={data.deviceType} size={16} theme="light" />
          </View>
        )}
      </View>
      <View style={styles.texts}>
        <ThemedText
          value={joinTexts(nameOf(guestAvatar), deviceTextOf(guestAvatar))}
          numberOfLines={1}
          style={styles.name}
        />
        <ThemedText
          value={getGuestInfoText(guestAvatar)}
          numberOfLines={1}
          style={[styles.info, { color: themeColors.fill_2 }]}
        />
      </View>
    </Touchable>
  );
}

/**
 * In a row of the least height, 64, this leaves 12 above and below.
 */
const AVATAR = 40;

/**
 * The list takes the height that the footer leaves. The texts may shrink, so that a long name is
 * cut to its one line instead of running out of the row.
 */
const styles = StyleSheet.create({
  box: { width: 480 },
  list: { flex: 1, marginTop: space.xs },
  line: { height: StyleSheet.hairlineWidth, marginHorizontal: space.l },
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.l,
  },
  avatar: { width: AVATAR, height: AVATAR },
  device: { position: 'absolute', right: 0, bottom: 0 },
  texts: { flexShrink: 1, gap: space.hair },
  name: textStyles.label,
  info: textStyles.small,
  footer: { marginHorizontal: space.l, marginVertical: space.m, ...textStyles.small },
});
