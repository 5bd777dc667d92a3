import { StyleSheet, View, type ViewProps } from 'react-native';
import { IconButton, type IconButtonProps, space, useAppThemeDesign } from '../../../kit';

/** Headers of side panels are made of one or two of these. */
export const HEADER_BAR = 64;

export const HeaderBar = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.bar, style]} />
);

export function HeaderButton(props: Omit<IconButtonProps, 'style' | 'fill'>) {
  const { themeColors } = useAppThemeDesign();
  return <IconButton {...props} fill={themeColors.fill_1} style={styles.button} />;
}

const styles = StyleSheet.create({
  bar: {
    height: HEADER_BAR,
    paddingHorizontal: space.m,
    flexDirection: 'row',
    alignItems: 'center',
  },
  button: { width: 44, height: 44, padding: 0 },
});
