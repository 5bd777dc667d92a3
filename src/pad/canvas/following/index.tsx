/*
 * Draws the strip of people on the open board: the user first, then the others grouped by user,
 * and a counter with a menu for those who don't fit. The groups arrive with the followed user in
 * front, and the window width decides how many get a place of their own. Rows in the menu close it
 * through a ref to the dropdown.
 */
import { Fragment, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCleanMode } from '#core';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import {
  Dropdown,
  DropdownArrow,
  type DropdownHandle,
  DropdownLine,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  usePadResponsiveLayout,
  useThemeDesign,
} from '../../kit';
import { FollowDropdownRow } from './follow-rows';
import { type GuestAvatarInfo, useBoardGuestAvatarsInfo } from './guest-avatars';
import { MyAvatarDropdown } from './my-avatar-dropdown';
import { UserAvatarDropdown, useFollowActionType } from './user-avatar-dropdown';

export { FollowingWork } from './notices';

/** How many of the others have room in the bar; one place may be taken by the rest of them. */
const placesIn = (windowWidth: number) => 2 + Math.floor(Math.max(0, windowWidth - 1024) / 150);

/** Who is on the board, and who follows whom. */
export function Avatars() {
  const isClean = useCleanMode();
  const { windowWidth, isSmallWidthAndSideShown } = usePadResponsiveLayout();
  const { myGuestAvatar, othersGuestAvatars: users } = useBoardGuestAvatarsInfo();
  // Stays below the hooks, which have to run in the same order on every render, even when nothing
  // is drawn.
  if (isClean || isSmallWidthAndSideShown) return null;
  // Two places up to a width of 1024 and one more for each full 150 beyond: 1174 gives three, 1366
  // gives four.
  const places = placesIn(windowWidth);
  // The counter uses up a place itself. With two places, two users are both shown, but of three
  // only the first is, and the other two go into the menu. At least one user is therefore shown,
  // which keeps the followed one in the strip.
  const shown = users.length > places ? users.slice(0, places - 1) : users;
  return (
    <View style={styles.strip}>
      <MyAvatarDropdown guestAvatar={myGuestAvatar} />
      {shown.map((guestAvatars) => (
        <UserAvatarDropdown key={guestAvatars[0]?.data.userId} guestAvatars={guestAvatars} />
      ))}
      {shown.length < users.length && <OtherUsers users={users.slice(shown.length)} />}
    </View>
  );
}

/** Those for whom there is no room. */
function OtherUsers({ users }: { users: readonly (readonly GuestAvatarInfo[])[] }) {
  const { themeColors, themeStyles } = useThemeDesign();
  const actionType = useFollowActionType();
  const menu = useRef<DropdownHandle>(null);
  // Counts guests and not users: one user on two devices and another on one make +3, the number of
  // rows in the menu.
  const count = users.flat().length;
  return (
    <Dropdown
      ref={menu}
      position="bottom"
      offset={BELOW}
      scrollable
      containerStyle={[themeStyles.dropdownScrollable, styles.menu]}
      effectFlag={useEffectFlag()}
      additionView={<DropdownArrow />}
      trigger={
        <Touchable
          aria-label={T('guest-avatars', { id: 'more', name: count })}
          style={styles.trigger}
        >
          <View style={[styles.count, { backgroundColor: themeColors.background_7 }]}>
            <ThemedText
              value={`+${count}`}
              style={[styles.number, { color: themeColors.fill_1 }]}
            />
          </View>
        </Touchable>
      }
    >
      {users.map((guestAvatars, index) => (
        <Fragment key={guestAvatars[0]?.data.userId}>
          {index > 0 && <DropdownLine />}
          {guestAvatars.map((guestAvatar) => (
            <FollowDropdownRow
              key={guestAvatar.data.guestId}
              guestAvatar={guestAvatar}
              actionType={actionType}
              onRequestColse={() => menu.current?.onRequestClose()}
            />
          ))}
        </Fragment>
      ))}
    </Dropdown>
  );
}

/**
 * Kept outside the component, so that each render passes the same object.
 */
const BELOW = { x: 0, y: 8 };

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', gap: space.xxs, marginHorizontal: space.xs },
  trigger: { height: 44, justifyContent: 'center' },
  count: {
    minWidth: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.xxs,
    borderRadius: radius.round,
  },
  number: { ...textStyles.small, fontWeight: '500' },
  menu: { maxWidth: 360, maxHeight: 640 },
});
