import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { IconView } from '../icons';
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
  button: { padding: 8, borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
});
