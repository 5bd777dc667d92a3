/*
 * Shows the user's own avatar and the menu behind it, from which they follow somebody, call
 * everybody to follow them, or end that call. The items depend on whether a presentation or a call
 * of the user's own is going on. Choosing to follow opens a list, and calling without the needed
 * permission opens a notice; both dialogs hang on one state held by the avatar's component, which
 * the items set through a callback.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  actions,
  BoardPermissions,
  useAppDispatch,
  useCanvasFollowConfig,
  useFollowInfo,
  useSetSpotlightAndStopFollow,
} from '#core';
import { useAuthState, useEffectFlag, usePresentationState } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import {
  DoubleConfirm,
  Dropdown,
  DropdownArrow,
  DropdownLine,
  FastModal,
  space,
  Touchable,
  useThemeDesign,
} from '../../kit';
import { FollowAvatar } from './follow-avatar';
import { FollowListModal } from './follow-list-modal';
import { FollowMenuItem } from './follow-menu-item';
import { FollowDropdownHeader } from './follow-rows';
import { type GuestAvatarInfo, useBoardGuestAvatarsInfo } from './guest-avatars';
import { nameOf } from './guest-texts';

/** The user, with a menu to follow others and to call them. */
export function MyAvatarDropdown({ guestAvatar }: { guestAvatar: GuestAvatarInfo }) {
  const { themeStyles } = useThemeDesign();
  const effectFlag = useEffectFlag();
  // One value for both dialogs, so that they can't be open together; undefined means that neither
  // is.
  const [opened, setOpened] = useState<'list' | 'notice'>();
  const close = () => setOpened(undefined);
  const { data, isMultipleLogin } = guestAvatar;
  // The dialogs are siblings of the dropdown and not its children, so they don't depend on the
  // menu's content staying mounted.
  return (
    <>
      <Dropdown
        position="bottom"
        offset={BELOW}
        scrollable
        containerStyle={[themeStyles.dropdownScrollable, styles.menu]}
        effectFlag={effectFlag}
        additionView={<DropdownArrow />}
        trigger={
          <Touchable
            aria-label={`${nameOf(guestAvatar)} (${T('default-you')})`}
            style={styles.trigger}
          >
            <FollowAvatar
              guestAvatar={guestAvatar}
              deviceType={isMultipleLogin ? data.deviceType : undefined}
            />
          </Touchable>
        }
      >
        <FollowDropdownHeader guestAvatar={guestAvatar} />
        {useMenuItems(guestAvatar, setOpened)}
      </Dropdown>
      <FollowListModal visible={opened === 'list'} onRequestClose={close} />
      <FastModal
        visible={opened === 'notice'}
        animationType="slide"
        effectFlag={effectFlag}
        onRequestClose={close}
      >
        <DoubleConfirm
          title={T('modal-permission-required-title')}
          info={T('modal-permission-required-info', {
            feature: T('dropdown-follow', { id: 'call-all' }),
          })}
          positiveText={T('default-done')}
          onRequestClose={close}
        />
      </FastModal>
    </>
  );
}

/**
 * Typed as a set of plain strings because a guest's permission is one. Any value other than these
 * two leads to the notice.
 */
const mayCall: ReadonlySet<string> = new Set([BoardPermissions.WRITE, BoardPermissions.READ]);

/** Given as items and not as a view, so that the menu closes with them. */
function useMenuItems({ permission }: GuestAvatarInfo, open: (dialog: 'list' | 'notice') => void) {
  const dispatch = useAppDispatch();
  const { userId } = useAuthState();
  const { presentationOn } = usePresentationState();
  const { spotlightMeStart } = useFollowInfo();
  const { canvasFollowLockFollowersScreen } = useCanvasFollowConfig();
  // The user's other devices are guests too, so somebody signed in on two devices isn't alone
  // here.
  const isAlone = useBoardGuestAvatarsInfo().otherGuestAvatars.length === 0;
  const setSpotlight = useSetSpotlightAndStopFollow();
  // Must come after all the hooks above: they belong to the component that calls this function
  // while it renders. During a presentation only the heading is left in the menu.
  if (presentationOn) return null;

  const line = <DropdownLine key="line" />;
  // While the user's own call goes on, stopping it is the only thing offered; following others and
  // the lock switch come back afterwards.
  if (spotlightMeStart) {
    const stop = () => setSpotlight('stop');
    const text = T('dropdown-follow', { id: 'stop-call' });
    return [line, <FollowMenuItem key="stop" text={text} isDisabled={isAlone} onChoose={stop} />];
  }

  // The permission is looked at on the tap and not by disabling the item, so that the user is told
  // why the call doesn't start.
  const call = () => (mayCall.has(permission) ? setSpotlight('start') : open('notice'));
  // Sets the choice in the app's state for now and saves it under the user's id. It receives the
  // new value, the opposite of what the switch showed.
  const lock = (isLocked: boolean) => {
    dispatch(actions.quill.setCanvasFollowLockFollowersScreen(isLocked));
    StorageManager.saveUserCanvasFollowLockFollowersScreen(userId, isLocked);
  };
  // The items are an array, so each needs a key of its own, the two lines included.
  return [
    line,
    <FollowMenuItem
      key="follow"
      text={T('dropdown-follow', { id: 'follow' })}
      isDisabled={isAlone}
      onChoose={() => open('list')}
    />,
    <DropdownLine key="second line" />,
    <FollowMenuItem key="call" text={T('dropdown-follow', { id: 'call-all' })} onChoose={call} />,
    <FollowMenuItem
      key="lock"
      text={T('dropdown-follow', { id: 'lock-screen' })}
      activeType="switch"
      isActive={canvasFollowLockFollowersScreen}
      onValueChange={lock}
    />,
  ];
}

const BELOW = { x: 0, y: 4 };

const styles = StyleSheet.create({
  trigger: { height: 44, justifyContent: 'center' },
  menu: { maxWidth: 360, maxHeight: 640, paddingBottom: space.xs },
});
