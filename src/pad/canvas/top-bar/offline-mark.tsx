/*
 * Draws an offline button for the top bar, with a dropdown of two help texts. OptionMenu decides
 * when it is drawn, by the id of the active board, so nothing is tested here.
 */
import { StyleSheet, View } from 'react-native';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import {
  Dropdown,
  DropdownArrow,
  fixedColors,
  space,
  ThemedText,
  textStyles,
  useThemeDesign,
} from '../../kit';
import { OfflineDynamicSvg } from '../../kit/icons';
import { BarButton } from './bar-controls';

/** Stands in the place of the people: nobody else has this board. */
export function OfflineMark() {
  // Only the container takes its style from the theme. The texts take their colours from
  // fixedColors, so they have to stay readable on whatever ground the theme gives.
  const { themeStyles } = useThemeDesign();
  return (
    <Dropdown
      role="note"
      position="bottom"
      offset={{ x: 0, y: 8 }}
      containerStyle={themeStyles.dropdown}
      effectFlag={useEffectFlag()}
      additionView={<DropdownArrow />}
      trigger={
        <BarButton Icon={OfflineDynamicSvg} label={T('canvas-top-bar', { id: 'offline' })} />
      }
    >
      <View style={styles.help}>
        <ThemedText value={T('topbar-safe-help-info-1')} style={styles.title} />
        <ThemedText value={T('topbar-safe-help-info-2')} style={styles.text} />
      </View>
    </Dropdown>
  );
}

/**
 * The set width makes a long translation wrap rather than widen the dropdown.
 */
const styles = StyleSheet.create({
  help: { width: 180, gap: space.xxs, paddingHorizontal: space.s, paddingVertical: space.xxs },
  title: { ...textStyles.label, fontWeight: '500', color: fixedColors.onDark },
  text: { ...textStyles.note, color: fixedColors.onDarkMuted },
});
