import { StyleSheet, View } from 'react-native';
import {
  actions,
  SidePanelModes,
  useActiveFrameId,
  useActivePageId,
  useAppDispatch,
  useBoardFramesSortedByPages,
  useStartPresentationSpotlightAndStopFollow,
} from '#core';
import { usePages } from '../../../accessors';
import { useOnCreateNewPage } from '../../../boards/pages/page-actions';
import { useSetPageView } from '../../../boards/pages/pending-view';
import { T } from '../../../i18n';
import { ThemedText, textStyles, useAppThemeDesign } from '../../../kit';
import {
  AddDynamicSvg,
  AddFrameDynamicSvg,
  LayerDynamicSvg,
  PresentationDynamicSvg,
} from '../../../kit/icons';
import { HeaderButton } from './header-bar';

/** Where among the pages the user is, and the way to another one and to the layers. */
export function PageActions() {
  const { pages } = usePages();
  const activePageId = useActivePageId();
  const { themeColors } = useAppThemeDesign();
  const dispatch = useAppDispatch();
  const createPage = useOnCreateNewPage();
  const place = pages.findIndex(({ pageId }) => pageId === activePageId);
  return (
    <>
      <ThemedText
        value={`${place + 1}/${pages.length}`}
        style={[styles.counter, { color: themeColors.fill_2 }]}
      />
      <View style={styles.room} />
      <HeaderButton
        Icon={LayerDynamicSvg}
        label={T('panel-action', { id: 'layers' })}
        onPress={() => dispatch(actions.ui.setSidePanelMode(SidePanelModes.LAYER))}
      />
      <HeaderButton
        Icon={AddDynamicSvg}
        label={T('panel-action', { id: 'add-page' })}
        onPress={() =>
          createPage({ insertAtId: pages[place + 1]?.pageId ?? '', activateNewPage: true })
        }
      />
    </>
  );
}

/** A new frame after the active one, and the start of the presentation. */
export function FrameActions() {
  const pageId = useActivePageId();
  const activeFrameId = useActiveFrameId();
  const frames = useBoardFramesSortedByPages().find((group) => group.pageId === pageId)?.frames;
  const setPageView = useSetPageView();
  const present = useStartPresentationSpotlightAndStopFollow();
  const place = frames?.findIndex(({ frameId }) => frameId === activeFrameId) ?? -1;
  return (
    <>
      <View style={styles.room} />
      <HeaderButton
        Icon={AddFrameDynamicSvg}
        label={T('panel-action', { id: 'add-frame' })}
        onPress={() => setPageView({ pageId, index: place + 1 })}
      />
      <HeaderButton
        Icon={PresentationDynamicSvg}
        label={T('panel-action', { id: 'present' })}
        onPress={() => present()}
      />
    </>
  );
}

const styles = StyleSheet.create({ counter: textStyles.label, room: { flex: 1 } });
