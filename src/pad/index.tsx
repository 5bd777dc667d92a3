import { StyleSheet, Text, View } from 'react-native';

/** The tablet's interface. */
export function PadApp() {
  return (
    <View style={styles.root}>
      <Text testID="root-title">Plim for tablets</Text>
    </View>
  );
}

/** The window that lies over the application and shows its toasts. */
export function PadToastRoot() {
  return <View pointerEvents="none" style={styles.root} />;
}

const styles = StyleSheet.create({
  root: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
