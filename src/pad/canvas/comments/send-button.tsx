/*
 * Draws the button that sends a comment, held back while the text is blank or a sending is under
 * way. It keeps no state and does not pass the text on, so onPress must know what to send.
 */
import { StyleSheet } from 'react-native';
import { T } from '../../i18n';
import { fixedColors, LoadingViewOr, radius, Touchable } from '../../kit';
import { SendSvg } from '../../kit/icons';

interface SendButtonProps {
  /** What it sends. There is nothing to say in blanks alone. */
  text: string;
  isBusy: boolean;
  onPress(): void;
}

export function SendButton({ text, isBusy, onPress }: SendButtonProps) {
  // Trimmed for this test only: two blanks count as empty, " a " does not, and its blanks are left
  // to the caller.
  const isEmpty = text.trim() === '';
  return (
    <Touchable
      feedback="shade"
      aria-label={T('comment-action', { id: 'send' })}
      disabled={isEmpty || isBusy}
      onPress={onPress}
      style={[styles.button, isEmpty && styles.empty, isBusy && styles.busy]}
    >
      <LoadingViewOr loading={isBusy} width={32}>
        <SendSvg />
      </LoadingViewOr>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
    backgroundColor: fixedColors.application,
  },
  empty: { opacity: 0.2 },
  busy: { opacity: 0.3 },
});
