/*
 * Shows the lines of text that go with a state of joining, in the error colour for the two
 * failures and in gray otherwise.
 */
import { StyleSheet, View } from 'react-native';
import { type MessageId, T } from '../../../i18n';
import { fixedColors, space, ThemedText, textStyles, uiColors } from '../../../kit';

/**
 * The order within a list is that on the screen, where the first line is set bolder unless the
 * state is 'loading'. A key added here widens JoinStates by itself.
 */
const lines = {
  none: [],
  help: ['join-help', 'join-help-info'],
  loading: ['join-loading'],
  error: ['join-error', 'join-error-info'],
  permission: ['join-no-permission', 'join-no-permission-ask'],
} as const satisfies Record<string, readonly MessageId[]>;

export type JoinStates = keyof typeof lines;

/** How joining goes, or went. */
export function JoinStateLines({ state }: { state: JoinStates }) {
  const isFailed = state === 'error' || state === 'permission';
  const color = isFailed ? fixedColors.joinError : uiColors.gray2;
  return (
    <View aria-live="polite" style={styles.lines}>
      {lines[state].map((id, place) => (
        <ThemedText
          key={id}
          value={T(id)}
          style={[styles.line, { color }, place === 0 && state !== 'loading' && styles.first]}
        />
      ))}
    </View>
  );
}

/**
 * The fixed height keeps the room for two lines even in 'none', so that nothing below jumps as the
 * state changes.
 */
const styles = StyleSheet.create({
  lines: { height: 60, marginTop: space.xl, gap: space.xxs },
  line: { ...textStyles.note, lineHeight: 20, textAlign: 'center' },
  first: { fontWeight: '500' },
});
