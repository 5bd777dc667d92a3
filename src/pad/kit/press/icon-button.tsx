import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { IconView } from '../icons';
import { radius, space } from '../theme';
import { Touchable, type TouchableProps } from './touchable';

export interface IconButtonProps extends Omit<TouchableProps, 'children' | 'aria-label' | 'style'> {
  Icon: IconView;
  /** Names the button for those who can't see its icon. */
  label: string;
  fill?: string;
  /** Of the icon; around it there is room to hit. */
  width?: number;
  style?: StyleProp<ViewStyle>;
}

export const IconButton = ({ Icon, label, fill, width, style, ...rest }: IconButtonProps) => (
  <Touchable feedback="tint" {...rest} aria-label={label} style={[styles.button, style]}>
    <Icon fill={fill} width={width} />
  </Touchable>
);

const styles = StyleSheet.create({
  button: {
    padding: space.xs,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
