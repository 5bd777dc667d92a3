import { StyleSheet, View, type ViewProps } from 'react-native';
import { space } from '../theme';

/** What a dialog holds, between its `Header` and its `Footer`. */
export const Body = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.body, style]} />
);

const styles = StyleSheet.create({
  body: { marginHorizontal: space.l, marginTop: space.xs, gap: space.s },
});
