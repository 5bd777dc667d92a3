import type { LucideIcon } from 'lucide-react-native';
import type { StyleProp, ViewStyle } from 'react-native';

export interface IconProps {
  /** The colour of the lines. */
  fill?: string;
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
}

/** All icons share a grid of 24 and one weight of line, whatever their size. */
const STROKE = 1.75;

/** An icon of the interface, made of a drawing of the icon library. */
export function icon(Drawing: LucideIcon, ownFill = 'currentColor', ownWidth = 24) {
  return function Icon({ fill = ownFill, width = ownWidth, height = width, style }: IconProps) {
    return (
      <Drawing color={fill} width={width} height={height} strokeWidth={STROKE} style={style} />
    );
  };
}

export type IconView = ReturnType<typeof icon>;
