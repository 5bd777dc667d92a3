import { StyleSheet, View } from 'react-native';
import { LoadingSpinner } from '../../kit';

/** Nobody can say yet that there are no templates. */
export const TemplatesLoading = () => (
  <View style={styles.place}>
    <LoadingSpinner width={38} />
  </View>
);

const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
