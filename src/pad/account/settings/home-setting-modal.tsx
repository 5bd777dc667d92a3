import { actions, useAppDispatch, useSettingModalVisible } from '#core';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import { Container, FastModal, Header, ModalTabView, useTallBox } from '../../kit';
import { TabAdvanced } from './tab-advanced';
import { TabLayout } from './tab-layout';
import { TabPencil } from './tab-pencil';
import { TabReset } from './tab-reset';

/** What the user has set for all boards. */
export function HomeSettingModal() {
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setSettingModalVisible(false));
  return (
    <FastModal
      visible={useSettingModalVisible()}
      animationType="slide"
      effectFlag={useEffectFlag()}
      onRequestClose={close}
    >
      <HomeSetting onRequestClose={close} />
    </FastModal>
  );
}

function HomeSetting({ onRequestClose }: { onRequestClose: () => void }) {
  const screens = {
    layout: <TabLayout />,
    pencil: <TabPencil />,
    advanced: <TabAdvanced />,
    reset: <TabReset onRequestClose={onRequestClose} />,
  };
  const ids = ['layout', 'pencil', 'advanced', 'reset'] as const;
  return (
    <Container contentContainerStyle={useTallBox()}>
      <Header title={T('modal-general-settings')} onRequestClose={onRequestClose} />
      <ModalTabView
        items={ids.map((id) => ({
          tab: { id, tabName: T('modal-general-settings-type', { id }) },
          screen: screens[id],
        }))}
      />
    </Container>
  );
}
