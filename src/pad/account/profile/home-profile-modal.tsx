/*
 * Shows the account dialog while the store has it visible: a header with the user's picture and
 * name, and below it tabs for drives, workspaces and the account itself. Closing only turns the
 * visibility in the store off.
 */
import { actions, useAppDispatch, useIsHomeVisible, useUserProfileModalVisible } from '#core';
import { useAuthState } from '../../accessors';
import { T } from '../../i18n';
import { ModalTabView, TitledDialog, useTallBox } from '../../kit';
import { ProfileHeader } from './profile-header';
import { TabAccountSetting } from './tab-account-setting';
import { TabAppIntegration } from './tab-app-integration';
import { TabWorkspace } from './tab-workspace';

/** The user's account. */
export function HomeProfileModal() {
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setUserProfileModalVisible(false));
  return (
    <TitledDialog
      visible={useUserProfileModalVisible()}
      title={T('modal-personal-profile')}
      effectFlag={useIsHomeVisible()}
      onRequestClose={close}
      style={useTallBox()}
    >
      <HomeProfile />
    </TitledDialog>
  );
}

/**
 * Built once when the module loads, which works because no screen takes a prop; each reads what it
 * needs by its own hooks.
 */
const screens = {
  'app-integration': <TabAppIntegration />,
  workspace: <TabWorkspace />,
  'account-setting': <TabAccountSetting />,
};

/** The account can only be deleted by a link that is sent to its address. */
const tabs = ['app-integration', 'workspace'] as const;
/**
 * Spread from the shorter list, so that the order is the same with and without an address and the
 * extra tab comes last.
 */
const tabsWithAddress = [...tabs, 'account-setting'] as const;

function HomeProfile() {
  const { email } = useAuthState();
  return (
    <>
      <ProfileHeader />
      <ModalTabView
        items={(email ? tabsWithAddress : tabs).map((id) => ({
          tab: { id, tabName: T('modal-personal-profile-type', { id }) },
          screen: screens[id],
        }))}
      />
    </>
  );
}
