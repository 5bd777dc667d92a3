import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';

interface Props extends Pick<ViewProps, 'style'> {
  children?: ReactNode;
}

/** Shows where this host lacks a view, and the children that the application gave it. */
export const missingView = (name: string) =>
  Object.assign(
    ({ style, children }: Props) => (
      <View style={[styles.place, style]}>
        <Text style={styles.notice}>{name} is not available in this host.</Text>
        {children}
      </View>
    ),
    { displayName: name },
  );

const styles = StyleSheet.create({
  place: { pointerEvents: 'box-none' },
  notice: { color: '#8a8a8a', fontSize: 12, padding: 8 },
});
