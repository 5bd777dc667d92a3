/*
 * Draws one user of the board as an avatar that opens a menu with a row for each of their guests.
 * The follow state decides how the avatar is marked and labelled, while useFollowActionType
 * decides whether the rows offer to follow. With several guests the menu gets a common header and
 * the rows drop what it would repeat; with a single guest the row carries avatar, name and
 * permission itself.
 */
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { topbarTestIds, useFollowInfo } from '#core';
import { useEffectFlag, usePresentationState } from '../../accessors';
import { T } from '../../i18n';
import { Dropdown, DropdownArrow, type DropdownHandle, Touchable, useThemeDesign } from '../../kit';
import { AvatarDeviceTypes } from './device-icon';
import { FollowAvatar } from './follow-avatar';
import { FollowDropdownHeader, FollowDropdownRow } from './follow-rows';
import type { GuestAvatarInfo } from './guest-avatars';
import { nameOf } from './guest-texts';

/** While the user leads the others, nobody is offered to be followed. */
export function useFollowActionType(): 'default' | 'none' {
  const { presentationOn } = usePresentationState();
  const { spotlightMeStart } = useFollowInfo();
  return presentationOn || spotlightMeStart ? 'none' : 'default';
}

interface UserAvatarDropdownProps {
  /** All guests of one user. */
  guestAvatars: readonly GuestAvatarInfo[];
}

/** One of the others on the board, with a menu to follow them. */
export function UserAvatarDropdown({ guestAvatars }: UserAvatarDropdownProps) {
  const { themeStyles } = useThemeDesign();
  const { followGuestId, followPaused, spotlightedGuestId } = useFollowInfo();
  const actionType = useFollowActionType();
  const effectFlag = useEffectFlag();
  const menu = useRef<DropdownHandle>(null);
  const [first] = guestAvatars;
  // An empty list draws nothing. The return has to stay below the hooks, which React needs in the
  // same order at each drawing.
  if (!first) return null;
  // The avatar stands for all guests of the user, so it is marked if any one of them is followed
  // or calls, not just the first.
  const isAmong = (guestId: string) => guestAvatars.some(({ data }) => data.guestId === guestId);
  const isFocus = isAmong(followGuestId);
  const isSpoted = isAmong(spotlightedGuestId);
  const isOnSeveral = guestAvatars.length > 1;
  const name = nameOf(first);
  // 'calling' is also the value when neither applies, but then the label uses the bare name. If
  // the user is both followed and calling, 'followed' wins.
  const state = isFocus ? 'followed' : 'calling';
  // The handle is read when a row asks to close, as it is still null during the first drawing.
  const onRequestColse = () => menu.current?.onRequestClose();
  return (
    <Dropdown
      ref={menu}
      position="bottom"
      offset={BELOW}
      scrollable
      containerStyle={[themeStyles.dropdownScrollable, styles.menu]}
      effectFlag={effectFlag}
      additionView={<DropdownArrow />}
      trigger={
        <Touchable
          testID={topbarTestIds.avatar}
          aria-label={isFocus || isSpoted ? T('guest-avatars', { id: state, name }) : name}
          style={styles.trigger}
        >
          <FollowAvatar
            guestAvatar={first}
            isFocus={isFocus}
            isLost={isFocus && followPaused}
            isSpoted={isSpoted}
            deviceType={
              isOnSeveral
                ? AvatarDeviceTypes.MORE
                : first.isMultipleLogin
                  ? first.data.deviceType
                  : undefined
            }
          />
        </Touchable>
      }
    >
      {isOnSeveral && <FollowDropdownHeader guestAvatar={first} />}
      {guestAvatars.map((guestAvatar) => (
        <FollowDropdownRow
          key={guestAvatar.data.guestId}
          guestAvatar={guestAvatar}
          actionType={actionType}
          hideAvatar={!isOnSeveral}
          hideName={isOnSeveral}
          hidePermission={isOnSeveral}
          onRequestColse={onRequestColse}
        />
      ))}
    </Dropdown>
  );
}

const BELOW = { x: 0, y: 4 };

const styles = StyleSheet.create({
  trigger: { height: 44, justifyContent: 'center' },
  menu: { maxWidth: 260, maxHeight: 640 },
});
