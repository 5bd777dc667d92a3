import { StyleSheet } from 'react-native';
import { T } from '../../../i18n';
import { ThemedText, textStyles } from '../../../kit';

/** Under the question whether something is to be deleted. */
export const NoWayBack = () => <ThemedText value={T('info-can-not-undo')} style={styles.text} />;

const styles = StyleSheet.create({ text: { ...textStyles.body, fontWeight: '500' } });
