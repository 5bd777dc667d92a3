/*
 * Draws the bar over a template that is being edited, with the way back, the title, the template's
 * menu and the done button at the left and the canvas settings at the right. Back and done share
 * one callback, which makes the home visible.
 */
import { StyleSheet, View } from 'react-native';
import { actions, makePerformer } from '#core';
import { T } from '../../../i18n';
import { space, ThemedText, textStyles, useThemeDesign, WHITE } from '../../../kit';
import { ArrowLeftwardDynamicSvg } from '../../../kit/icons';
import { BarAction, BarButton } from '../bar-controls';
import { TemplateCanvasMenu } from '../board-menu';
import { CanvasSettingsDropdown } from '../settings-menu';

/**
 * Both buttons end here, and the step does no more than set the flag in the store. Whatever else
 * should happen for only one of them needs a callback of its own.
 */
const useShowHome = makePerformer(({ dispatch }) => {
  dispatch(actions.ui.setHomeVisible(true));
});

/** The bar over a template that is being edited. */
export function TemplateTopBar() {
  const { themeColors } = useThemeDesign();
  const showHome = useShowHome();
  const color = themeColors.fill_1;
  return (
    <View style={[styles.bar, { backgroundColor: themeColors.background_7 }]}>
      <View style={styles.left}>
        <BarButton Icon={ArrowLeftwardDynamicSvg} label={T('home-back')} onPress={showHome} />
        <ThemedText
          value={T('action-create-template')}
          numberOfLines={1}
          style={[styles.title, { color }]}
        />
        <View style={[styles.divider, { backgroundColor: color }]} />
        <TemplateCanvasMenu />
        <BarAction
          text={T('default-done')}
          ground={themeColors.plim_blue}
          color={WHITE}
          onPress={showHome}
        />
      </View>
      <CanvasSettingsDropdown />
    </View>
  );
}

/**
 * The left group may shrink and its title is held to one line, so a long translation is cut short
 * before it pushes the settings off the right edge.
 */
const styles = StyleSheet.create({
  bar: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space.xs,
  },
  left: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  title: { ...textStyles.label, fontWeight: '500' },
  divider: { width: 1, height: 10, marginHorizontal: space.s },
});
