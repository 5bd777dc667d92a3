/*
 * Shows the settings dialog with its four tabs while the store has it visible. The close function
 * is handed down to the reset tab too, which can thereby close the whole dialog.
 */
import { actions, useAppDispatch, useSettingModalVisible } from '#core';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import { ModalTabView, TitledDialog, useTallBox } from '../../kit';
import { TabAdvanced } from './tab-advanced';
import { TabLayout } from './tab-layout';
import { TabPencil } from './tab-pencil';
import { TabReset } from './tab-reset';

/** What the user has set for all boards. */
export function HomeSettingModal() {
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setSettingModalVisible(false));
  return (
    <TitledDialog
      visible={useSettingModalVisible()}
      title={T('modal-general-settings')}
      effectFlag={useEffectFlag()}
      onRequestClose={close}
      style={useTallBox()}
    >
      <HomeSetting onRequestClose={close} />
    </TitledDialog>
  );
}

function HomeSetting({ onRequestClose }: { onRequestClose: () => void }) {
  // Built on each render, because the reset screen takes a prop.
  const screens = {
    layout: <TabLayout />,
    pencil: <TabPencil />,
    advanced: <TabAdvanced />,
    reset: <TabReset onRequestClose={onRequestClose} />,
  };
  // The order of the tabs; each id also picks the screen and the tab's text.
  const ids = ['layout', 'pencil', 'advanced', 'reset'] as const;
  return (
    <ModalTabView
      items={ids.map((id) => ({
        tab: { id, tabName: T('modal-general-settings-type', { id }) },
        screen: screens[id],
      }))}
    />
  );
}
