/*
 * Draws the mark that tells a sync status: an icon beside a text, both in one theme colour.
 * Without an icon a turning one stands in. On a narrow canvas the text isn't drawn, but the label
 * still carries it for screen readers.
 */
import { Animated, StyleSheet, View } from 'react-native';
import {
  space,
  ThemedText,
  textStyles,
  useLoop,
  usePadResponsiveLayout,
  useThemeDesign,
} from '../../../kit';
import { type IconView, SyncingDynamicSvg } from '../../../kit/icons';

interface StatusMarkProps {
  /** Left out while changes are on their way. */
  Icon?: IconView;
  text: string;
}

/** An icon, and where there is room what it means. */
export function StatusMark({ Icon, text }: StatusMarkProps) {
  const { themeColors } = useThemeDesign();
  const { isCanvasNarrow } = usePadResponsiveLayout();
  const fill = themeColors.fill_1;
  return (
    <View role="status" aria-label={text} style={styles.mark}>
      <View style={styles.icon}>
        {Icon ? <Icon fill={fill} width={20} /> : <TurningIcon fill={fill} />}
      </View>
      {!isCanvasNarrow && (
        <ThemedText value={text} numberOfLines={1} style={[styles.text, { color: fill }]} />
      )}
    </View>
  );
}

function TurningIcon({ fill }: { fill: string }) {
  const progress = useLoop(1000);
  // A progress of 0.25 turns the icon by 90 degrees. As 0 and 360 degrees look alike, a loop that
  // starts over shows no jump.
  const rotate = progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Animated.View style={{ transform: [{ rotate }] }}>
      <SyncingDynamicSvg fill={fill} width={18} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  mark: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', marginLeft: space.xs },
  icon: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  text: textStyles.note,
});
