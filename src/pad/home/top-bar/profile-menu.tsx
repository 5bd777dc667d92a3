/*
 * Offers feedback, settings and the account at the end of the home's top bar. The account part has
 * two forms that share one picture: signed out, a press asks for the login dialog at once; signed
 * in, it is the trigger of a dropdown with the personal card, the profile and signing out. Dialogs
 * are opened by dispatching a visibility flag to the store, so none of them is rendered here.
 */
import { StyleSheet, View } from 'react-native';
import { actions, useAppDispatch, useAuthUserAvatar, useIsHomeVisible } from '#core';
import { useAuthState, useSignOut } from '../../accessors';
import { askForFeedback } from '../../account/feedback';
import { T } from '../../i18n';
import {
  AvatarView,
  Dropdown,
  DropdownItem,
  DropdownLine,
  IconButton,
  radius,
  space,
  Touchable,
} from '../../kit';
import { FeedbackDynamicSvg, SettingsDynamicSvg } from '../../kit/icons';
import { PersonalCard } from './personal-card';

/** What concerns the user and not the boards. */
export function ProfileMenu() {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.menu}>
      <IconButton
        Icon={FeedbackDynamicSvg}
        label={T('home-top-bar-feedback')}
        onPress={askForFeedback}
      />
      <IconButton
        Icon={SettingsDynamicSvg}
        label={T('home-top-bar-settings')}
        onPress={() => dispatch(actions.ui.setSettingModalVisible(true))}
      />
      <PersonalMenu />
    </View>
  );
}

function PersonalMenu() {
  const { avatar } = useAuthUserAvatar();
  const { isLoggedIn } = useAuthState();
  // Handed to the dropdown as its `effectFlag`, so the menu is told when the home is shown or
  // hidden.
  const isHomeVisible = useIsHomeVisible();
  const dispatch = useAppDispatch();
  const signOut = useSignOut();
  const picture = <AvatarView avatar={avatar} style={styles.avatar} />;
  // All hooks stand above this return, since React needs them in the same order whether the user
  // is signed in or not.
  if (!isLoggedIn) {
    return (
      <Touchable
        aria-label={T('default-sign-in')}
        onPress={() => dispatch(actions.ui.setLoginModalVisible(true))}
        style={styles.trigger}
      >
        {picture}
      </Touchable>
    );
  }
  // Reached only when signed in, so the personal card and the sign-out item are not offered to
  // anyone else.
  return (
    <Dropdown
      position="bottom-left"
      offset={below}
      effectFlag={isHomeVisible}
      trigger={
        <Touchable aria-label={T('home-top-bar-account')} style={styles.trigger}>
          {picture}
        </Touchable>
      }
    >
      <PersonalCard />
      <DropdownLine />
      <DropdownItem
        id="personalProfile"
        textLabel={T('modal-personal-profile')}
        onChoose={() => dispatch(actions.ui.setUserProfileModalVisible(true))}
      />
      <DropdownItem
        id="signOut"
        textLabel={T('modal-personal-profile-sign-out')}
        isDestructive
        onChoose={() => signOut()}
      />
    </Dropdown>
  );
}

/**
 * Kept outside the component so that each render passes the same object.
 */
const below = { x: 0, y: 18 };

const styles = StyleSheet.create({
  menu: { flexDirection: 'row', alignItems: 'center', gap: space.s },
  trigger: { borderRadius: radius.round },
  avatar: { width: 32 },
});
