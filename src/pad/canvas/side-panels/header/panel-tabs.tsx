import { StyleSheet } from 'react-native';
import { actions, SidePanelModes, useAppDispatch } from '#core';
import { useIsKeptByOpenBoard, useSidePanelState } from '../../../accessors';
import { T } from '../../../i18n';
import {
  ChoiceGroup,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';

const tabs = [
  { mode: SidePanelModes.PAGES, id: 'page' },
  { mode: SidePanelModes.PRESENTATION, id: 'presentation' },
] as const;

/** Leads from the pages to what is presented of them, and back. */
export function PanelTabs() {
  const { sidePanelMode } = useSidePanelState();
  const { themeColors } = useAppThemeDesign();
  const dispatch = useAppDispatch();
  const hasFrames = useIsKeptByOpenBoard('frames');
  const offered = tabs.filter(({ mode }) => hasFrames || mode !== SidePanelModes.PRESENTATION);
  return (
    <ChoiceGroup role="tablist" style={styles.tabs}>
      {offered.map(({ mode, id }) => {
        const isOpen = mode === sidePanelMode;
        const color = isOpen ? themeColors.fill_1 : themeColors.fill_2;
        return (
          <Touchable
            key={id}
            role="tab"
            aria-selected={isOpen}
            onPress={() => dispatch(actions.ui.setSidePanelMode(mode))}
            style={styles.tab}
          >
            <ThemedText
              value={T('panel-title', { id })}
              numberOfLines={1}
              style={[styles.title, { color }, isOpen && styles.open]}
            />
          </Touchable>
        );
      })}
    </ChoiceGroup>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', gap: space.m },
  tab: { height: 44, justifyContent: 'center' },
  title: textStyles.label,
  open: { fontWeight: '500' },
});
