/*
 * Draws a small badge that opens a dropdown explaining why the board can't be edited. The
 * explanation has a title and one text, chosen by whether the active board is deleted. The badge
 * takes its colours from the theme, while the texts in the panel have fixed ones.
 */
import { StyleSheet, View } from 'react-native';
import { useActiveBoard, useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import {
  Dropdown,
  DropdownArrow,
  fixedColors,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useThemeDesign,
} from '../../kit';
import { PreviewDynamicSvg } from '../../kit/icons';

/** Tells that the open board can only be looked at. */
export function ViewOnlyBadge() {
  const { themeColors, themeStyles } = useThemeDesign();
  const { isDeleted } = useActiveBoard().activeBoard;
  return (
    <Dropdown
      role="note"
      position="bottom-right"
      offset={BELOW}
      scrollable
      containerStyle={themeStyles.dropdownScrollable}
      effectFlag={useEffectFlag()}
      additionView={<DropdownArrow style={styles.arrow} />}
      trigger={
        <Touchable feedback="shade" style={[styles.badge, { backgroundColor: themeColors.fill_3 }]}>
          <PreviewDynamicSvg fill={themeColors.fill_2} width={16} />
          <ThemedText
            value={T('view-only')}
            numberOfLines={1}
            style={[textStyles.small, { color: themeColors.fill_2 }]}
          />
        </Touchable>
      }
    >
      <View style={styles.panel}>
        <ThemedText value={T('view-only-info-1')} style={styles.title} />
        <ThemedText
          value={T(isDeleted ? 'view-only-info-trash' : 'view-only-info-2')}
          style={styles.text}
        />
      </View>
    </Dropdown>
  );
}

/**
 * Outside the component, so that each render passes the same object. The arrow is a square of 12
 * turned by 45 degrees and set 5 above its edge, so its tip stands out by about 7.5, within this
 * gap of 12.
 */
const BELOW = { x: 0, y: 12 };

/**
 * Title and text of the panel name their own colours, so ThemedText doesn't lighten them in dark
 * mode.
 */
const styles = StyleSheet.create({
  badge: {
    height: 28,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    marginLeft: space.xs,
    paddingHorizontal: space.xs,
    borderRadius: radius.s,
  },
  arrow: { left: 16 },
  panel: { width: 320, padding: space.m, gap: space.xxs },
  title: { ...textStyles.label, fontWeight: '500', color: fixedColors.onDark },
  text: { ...textStyles.note, color: fixedColors.onDarkMuted },
});
