/*
 * Draws a growing text field with a button beside it that sends the text. The field is controlled:
 * the owner holds the text, gets each change through onChangeText and decides in onSend what
 * happens to it. While isSending is set, the field is read-only and a spinner takes the button's
 * place, so neither the text nor the request can be changed or repeated from here.
 */
import type { Ref } from 'react';
import { ActivityIndicator, StyleSheet, TextInput, View, type ViewProps } from 'react-native';
import { T } from '../../i18n';
import {
  colors,
  FONT_FAMILY,
  growing,
  noFocusRing,
  PhoneText,
  radius,
  space,
  Touchable,
  textStyles,
} from '../../kit';

interface MessageFormProps extends Pick<ViewProps, 'style' | 'onLayout'> {
  ref?: Ref<TextInput>;
  /** Names the field; shown in it when it stands for what is to be written. */
  label: string;
  placeholder?: string;
  value: string;
  onChangeText: (text: string) => void;
  isSending: boolean;
  /**
   * Called without the text; the owner sends the value that it holds.
   */
  onSend: () => void;
  autoFocus?: boolean;
}

/** Where a comment is written, and sent as it was typed. */
export function MessageForm(props: MessageFormProps) {
  const { ref, label, placeholder, value, onChangeText, isSending, onSend } = props;
  // Trimmed only for this test: spaces and line breaks alone disable the button, while "  hi " can
  // be sent and keeps its spaces.
  const isEmpty = value.trim() === '';
  return (
    <View style={[styles.form, props.style]} onLayout={props.onLayout}>
      <TextInput
        ref={ref}
        multiline
        autoFocus={props.autoFocus}
        readOnly={isSending}
        aria-label={label}
        placeholder={placeholder}
        placeholderTextColor={colors.note}
        selectionColor={colors.blue}
        value={value}
        onChangeText={onChangeText}
        style={[styles.field, growing, noFocusRing]}
      />
      {isSending ? (
        <ActivityIndicator color={colors.blue} style={styles.busy} />
      ) : (
        <Touchable
          feedback="shade"
          disabled={isEmpty}
          onPress={onSend}
          style={[styles.done, isEmpty && styles.disabled]}
        >
          <PhoneText style={[styles.doneText, isEmpty && styles.disabledText]}>
            {T('Comments', { id: 'Done' })}
          </PhoneText>
        </Touchable>
      )}
    </View>
  );
}

/**
 * Shared by the button, the spinner and the lowest height of the field, so a one-line form keeps
 * its height when the spinner replaces the button.
 */
const BUTTON = 36;
/**
 * The field grows with its text from 36 up to this height and scrolls inside beyond it. The row
 * aligns to the bottom, so the button stays beside the last lines.
 */
const MOST = 96;

const styles = StyleSheet.create({
  form: { flexDirection: 'row', alignItems: 'flex-end', gap: space.s },
  field: {
    ...textStyles.body,
    flex: 1,
    minHeight: BUTTON,
    maxHeight: MOST,
    paddingVertical: space.xs,
    textAlignVertical: 'top',
    color: colors.text,
    fontFamily: FONT_FAMILY,
  },
  done: {
    height: BUTTON,
    paddingHorizontal: space.m,
    borderRadius: radius.round,
    justifyContent: 'center',
    backgroundColor: colors.blue,
  },
  disabled: { backgroundColor: colors.quiet },
  doneText: { ...textStyles.note, fontWeight: '600', color: colors.white },
  disabledText: { color: colors.note },
  busy: { width: 64, height: BUTTON },
});
