import { StyleSheet } from 'react-native';
import { ThemedText, type ThemedTextProps, textSizes } from '../../kit';

export const Paragraph = (props: Omit<ThemedTextProps, 'style'>) => (
  <ThemedText {...props} style={styles.text} />
);

export const Strong = ({ value }: { value: string }) => (
  <ThemedText value={value} style={styles.strong} />
);

const styles = StyleSheet.create({
  text: { fontSize: textSizes.m, lineHeight: 24, textAlign: 'center', marginBottom: 12 },
  strong: { fontWeight: '600' },
});
