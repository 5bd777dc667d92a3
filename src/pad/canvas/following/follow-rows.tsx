/*
 * Draws the dark rows from which menus of guests are built: a heading and a row for a guest, both
 * laid out by one shared row component. Nothing here keeps state of its own: the guest is handed
 * in, while who is followed, paused or spotlighted is read from the follow info on render. The
 * button at the end of a guest's row follows or lets go of that guest, then calls back so that the
 * menu around it can close.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFollowInfo, useStopFollow } from '#core';
import { T } from '../../i18n';
import { fixedColors, radius, space, ThemedText, Touchable, textStyles, WHITE } from '../../kit';
import { FollowAvatar } from './follow-avatar';
import type { GuestAvatarInfo } from './guest-avatars';
import { deviceTextOf, getGuestInfoText, joinTexts, nameOf } from './guest-texts';
import { useFollowGuest } from './use-follow-guest';

export interface FollowDropdownRowProps {
  guestAvatar: GuestAvatarInfo;
  /**
   * Following and joined put a plain state text at the end of the row, default and presentation
   * put the button there, and none leaves the end empty.
   */
  actionType?: 'default' | 'following' | 'joined' | 'presentation' | 'none';
  /**
   * Matters only where the button is shown: text drops the fill, the minimum width and the
   * padding.
   */
  actionStyle?: 'default' | 'text';
  hideAvatar?: boolean;
  hideName?: boolean;
  /**
   * When this and the page are both hidden the info is an empty text, and the row leaves out its
   * second line.
   */
  hidePermission?: boolean;
  hidePage?: boolean;
  /** Closes the menu around the row. */
  onRequestColse?: () => void;
}

/** A guest in a menu, with what can be done about following them. */
export function FollowDropdownRow({
  guestAvatar,
  actionType = 'default',
  actionStyle = 'default',
  hideAvatar,
  hideName,
  hidePermission,
  hidePage,
  onRequestColse,
}: FollowDropdownRowProps) {
  const { followGuestId, followPaused, spotlightedGuestId } = useFollowInfo();
  const { data, isMultipleLogin, permission, pageIndex } = guestAvatar;
  // Compared by guest and not by user: of somebody on two devices, only the device that is being
  // followed counts as followed.
  const isFollowed = data.guestId === followGuestId;
  return (
    <Row
      title={joinTexts(hideName ? '' : nameOf(guestAvatar), deviceTextOf(guestAvatar))}
      info={getGuestInfoText({
        permission: hidePermission ? undefined : permission,
        pageIndex: hidePage ? undefined : pageIndex,
      })}
      avatar={
        !hideAvatar && (
          <FollowAvatar
            guestAvatar={guestAvatar}
            isFocus={isFollowed}
            isLost={isFollowed && followPaused}
            isSpoted={data.guestId === spotlightedGuestId}
            deviceType={isMultipleLogin ? data.deviceType : undefined}
            theme="dark"
          />
        )
      }
    >
      {(actionType === 'following' || actionType === 'joined') && (
        <ThemedText value={T(`default-${actionType}`)} style={styles.state} />
      )}
      {(actionType === 'default' || actionType === 'presentation') && (
        <FollowButton
          guestId={data.guestId}
          isFollowed={isFollowed}
          isJoining={actionType === 'presentation'}
          isText={actionStyle === 'text'}
          onDone={onRequestColse}
        />
      )}
    </Row>
  );
}

interface FollowButtonProps {
  guestId: string;
  isFollowed: boolean;
  isJoining: boolean;
  isText: boolean;
  onDone?: () => void;
}

/**
 * Joining wins over being followed, in the label as in the tap: with both flags set the button
 * reads as join and follows the guest instead of letting go.
 */
function FollowButton({ guestId, isFollowed, isJoining, isText, onDone }: FollowButtonProps) {
  const follow = useFollowGuest();
  const stopFollow = useStopFollow();
  const text = isFollowed ? T('default-unfollow') : T('default-follow');
  return (
    <Touchable
      role="menuitem"
      feedback={isText ? 'fade' : 'shade'}
      onPress={() => {
        // Who was drawing when the presentation began follows its presenter, but hasn't joined yet.
        if (isFollowed && !isJoining) stopFollow();
        else follow(guestId);
        // Called after either choice and without waiting for its outcome, so the menu closes at
        // once.
        onDone?.();
      }}
      style={[styles.button, !isText && styles.filled]}
    >
      <ThemedText
        value={isJoining ? T('default-join') : text}
        numberOfLines={1}
        style={[styles.buttonText, isText && styles.textButton]}
      />
    </Touchable>
  );
}

export interface FollowDropdownHeaderProps {
  /**
   * Wins over the guest unless it is empty; an empty title gives way to a guest when there is one.
   */
  title?: string;
  guestAvatar?: GuestAvatarInfo;
}

/** The first row of a menu of guests. */
export function FollowDropdownHeader({ title, guestAvatar }: FollowDropdownHeaderProps) {
  const { myGuestId } = useFollowInfo();
  // The default name replaces only a missing title. An empty title without a guest stays empty,
  // and the row then shows no title at all.
  if (title || !guestAvatar) return <Row title={title ?? T('default-name')} isMuted />;
  const isOwn = guestAvatar.data.guestId === myGuestId;
  const name = nameOf(guestAvatar);
  // The device is named only for the user, and only with several devices: name, dash, device, then
  // the word for "you" in brackets. Another guest gets the bare name. The page is left out for
  // both.
  return (
    <Row
      title={isOwn ? `${joinTexts(name, deviceTextOf(guestAvatar))} (${T('default-you')})` : name}
      info={getGuestInfoText({ permission: guestAvatar.permission })}
    />
  );
}

interface RowProps {
  title: string;
  info?: string;
  avatar?: ReactNode;
  isMuted?: boolean;
  /** At the end of the row. */
  children?: ReactNode;
}

/**
 * An avatar that is false or undefined draws nothing, so callers can pass on the result of a
 * condition. Empty texts take up no line, which leaves a single line centred in the fixed height.
 */
const Row = ({ title, info, avatar, isMuted, children }: RowProps) => (
  <View style={styles.row}>
    {avatar}
    <View style={styles.texts}>
      {title !== '' && (
        <ThemedText
          value={title}
          numberOfLines={1}
          style={[styles.title, isMuted && styles.mutedTitle]}
        />
      )}
      {!!info && <ThemedText value={info} numberOfLines={1} style={styles.info} />}
    </View>
    {children}
  </View>
);

/**
 * The texts grow and shrink while the state and the button keep their width, so a long name is cut
 * off instead of pushing the button out. Where a text style is spread, the properties after it
 * override it.
 */
const styles = StyleSheet.create({
  row: {
    minWidth: 240,
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.m,
  },
  texts: { flexGrow: 1, flexShrink: 1, gap: space.hair },
  title: { ...textStyles.note, color: fixedColors.onDark },
  mutedTitle: { fontWeight: '500', color: fixedColors.onDarkMuted },
  info: { ...textStyles.small, color: fixedColors.onDarkMuted },
  state: { flexShrink: 0, ...textStyles.note, color: fixedColors.onDarkMuted },
  button: {
    flexShrink: 0,
    height: 32,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: radius.s,
  },
  filled: {
    minWidth: 80,
    paddingHorizontal: space.s,
    backgroundColor: fixedColors.mainOnCanvas,
  },
  buttonText: { ...textStyles.note, fontWeight: '500', color: WHITE },
  textButton: { color: fixedColors.focusOnDark },
});
