import type { LucideIcon } from 'lucide-react-native';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppThemeDesign } from '../theme';

export interface IconProps {
  /** The colour of the lines, that of the theme's icons unless told. */
  fill?: string;
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
  /** Filled inside its lines. */
  isSolid?: boolean;
}

/** All icons share a grid of 24 and one weight of line, whatever their size. */
const STROKE = 1.75;

/** An icon of the interface, made of a drawing of the icon library. */
export function icon(Drawing: LucideIcon, ownFill?: string, ownWidth = 24) {
  return function Icon({
    fill = ownFill,
    width = ownWidth,
    height = width,
    style,
    isSolid,
  }: IconProps) {
    const { themeColors } = useAppThemeDesign();
    const color = fill ?? themeColors.fill_9;
    return (
      <Drawing
        color={color}
        fill={isSolid ? color : 'none'}
        width={width}
        height={height}
        strokeWidth={STROKE}
        style={[styles.icon, style]}
      />
    );
  };
}

const styles = StyleSheet.create({
  icon: {
    /** Long texts beside an icon leave it its room. */
    flexShrink: 0,
    /** All lines lie inside; cutting them off costs browsers time at every frame of a long list. */
    overflow: 'visible',
  },
});

/** Keeps the place of an icon, so that texts below each other stand in line. */
export const BlankIcon: IconView = ({ width = 24 }) => <View style={{ width }} />;

export type IconView = ReturnType<typeof icon>;
