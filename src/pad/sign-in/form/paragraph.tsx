/*
 * Gives the explanations in the sign-in steps one look, with a bolder part to nest inside.
 */
import { StyleSheet } from 'react-native';
import { space, ThemedText, type ThemedTextProps, textStyles } from '../../kit';

/**
 * The type leaves out the style, so callers can't change the look.
 */
export const Paragraph = (props: Omit<ThemedTextProps, 'style'>) => (
  <ThemedText {...props} style={styles.text} />
);

export const Strong = ({ value }: { value: string }) => (
  <ThemedText value={value} style={styles.strong} />
);

const styles = StyleSheet.create({
  text: { ...textStyles.body, textAlign: 'center', marginBottom: space.s },
  strong: { fontWeight: '600' },
});
