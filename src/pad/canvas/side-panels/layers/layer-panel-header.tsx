/*
 * Renders the two bars above the list of layers: navigation in the first, the counter and the
 * layer actions in the second. Going back only switches the mode of the side panel to the pages,
 * while the close button closes the panel. The button for the small list swaps this panel for the
 * floating one.
 */
import { StyleSheet, View } from 'react-native';
import { actions, SidePanelModes, useAppDispatch, useLayers } from '#core';
import { useLayerActions } from '../../../boards/pages/layer-actions';
import { T } from '../../../i18n';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../../kit';
import {
  AddDynamicSvg,
  ArrowLeftwardDynamicSvg,
  CloseDynamicSvg,
  FloatingDynamicSvg,
} from '../../../kit/icons';
import { HeaderBar, HeaderButton } from '../header/header-bar';
import { useClosePanel } from '../panel-state';

export function LayerPanelHeader() {
  const layers = useLayers();
  const { canAdd, onAdd } = useLayerActions();
  const { background_1, background_7, fill_1, fill_2 } = useAppThemeDesign().themeColors;
  const dispatch = useAppDispatch();
  const closePanel = useClosePanel();
  // Counts from the top of the list: the second of three layers reads "2/3". Without an active
  // layer the place is -1, which reads "0/3".
  const place = layers.findIndex((info) => info.getIsActive());
  // New layers go above this one. Its identifier is also the key of the button that adds, so a new
  // uppermost layer brings a newly mounted button. With an empty list a press does nothing.
  const uppermost = layers[0]?.getLayer();
  return (
    <View style={[styles.header, { backgroundColor: background_1 }]}>
      <HeaderBar style={{ borderBottomWidth: 1, borderBottomColor: background_7 }}>
        <View style={styles.back}>
          <HeaderButton
            Icon={ArrowLeftwardDynamicSvg}
            label={T('panel-action', { id: 'back' })}
            onPress={() => dispatch(actions.ui.setSidePanelMode(SidePanelModes.PAGES))}
          />
        </View>
        <ThemedText
          role="heading"
          value={T('layer')}
          numberOfLines={1}
          style={[styles.title, { color: fill_1 }]}
        />
        <HeaderButton Icon={CloseDynamicSvg} label={T('default-close')} onPress={closePanel} />
      </HeaderBar>
      <HeaderBar>
        <ThemedText
          value={`${place + 1}/${layers.length}`}
          style={[styles.counter, { color: fill_2 }]}
        />
        {canAdd && (
          <HeaderButton
            key={uppermost?.getId()}
            Icon={AddDynamicSvg}
            label={T('panel-action', { id: 'add-layer' })}
            onPress={() => uppermost && onAdd(uppermost)}
          />
        )}
        <HeaderButton
          Icon={FloatingDynamicSvg}
          label={T('panel-action', { id: 'small' })}
          onPress={() => {
            // Both steps belong together: MiniLayerManager hides itself whenever the side panel is
            // visible in the LAYER mode, so it couldn't stay if this panel were left open.
            closePanel();
            dispatch(actions.ui.setMiniLayerManagerVisible(true));
          }}
        />
      </HeaderBar>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { zIndex: 1 },
  /** The icon, not the room around it, stands at the margin. */
  back: { marginLeft: -space.s },
  title: { flex: 1, ...textStyles.label, fontWeight: '500' },
  counter: { flex: 1, ...textStyles.label },
});
