/*
 * Asks for a line of text in a dialog and hands it over through `submit`, which the return key and
 * the positive button share. The button reads the drawn state, while the key passes the text of
 * its own event, as that may be newer. `submit` refuses blank text and repeats, then asks to
 * close, then calls back. The refs let `Container` keep the input and the end of the dialog clear
 * of the keyboard.
 */
import { type ReactNode, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextInput, View, type ViewStyle } from 'react-native';
import { T } from '../../i18n';
import { ClearButton } from '../fields/clear-button';
import { TextField } from '../fields/text-field';
import { ThemedText } from '../text/themed-text';
import { fixedColors, space, textStyles } from '../theme';
import { Body } from './body';
import { Container } from './container';
import { Footer } from './footer';
import { Header, type HeaderProps } from './header';

export interface InputModalProps extends HeaderProps {
  /** Between title and input. */
  tips?: string;
  /**
   * Read at mounting; a later change doesn't alter what is in the input.
   */
  textStart?: string;
  placeholder?: string;
  /** Under the input. */
  infoComponent?: ReactNode;
  positiveText?: string;
  /** Receives the text as it was typed, once the dialog has asked to close. */
  positiveCallback?: (text: string) => void;
  negativeText?: string;
  /** The dialog stays: whoever gives this closes it. */
  negativeCallback?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Asks for one line of text. */
export function InputModal({
  title,
  withClose,
  onRequestClose,
  tips,
  textStart = '',
  placeholder,
  infoComponent,
  positiveText = T('default-done'),
  positiveCallback,
  negativeText,
  negativeCallback,
  containerStyle,
}: InputModalProps) {
  const [text, setText] = useState(textStart);
  const input = useRef<TextInput>(null);
  // Marks the bottom of the box by an empty view after the footer, so the buttons count among what
  // the keyboard should leave visible.
  const end = useRef<View>(null);
  // Trimming serves this test alone: `  a` passes and is handed over with its spaces.
  const isBlank = (typed: string) => typed.trim() === '';
  /** The return key can be pressed again while the dialog is on its way out. */
  const handedOver = useRef('');

  const submit = (typed: string) => {
    // Starting with the empty text is harmless, since blank input is refused first. Repeats are
    // told by their text, so an edited text can be handed over again while the same one can't.
    if (isBlank(typed) || handedOver.current === typed) return;
    // Noted in a ref and before the callbacks: a ref changes at once, whereas state would still
    // hold the old value for a second key press before the next render.
    handedOver.current = typed;
    // Closing comes first, so a callback that opens another dialog isn't undone by this close
    // request.
    onRequestClose?.();
    positiveCallback?.(typed);
  };

  return (
    <Container
      keyboardAvoid
      keyboardAvoidRef={end}
      keyboardInputRef={input}
      contentContainerStyle={[styles.box, containerStyle]}
    >
      <Header title={title} withClose={withClose} onRequestClose={onRequestClose} />
      <Body>
        {tips && <ThemedText value={tips} style={styles.tips} />}
        <TextField
          ref={input}
          autoFocus
          aria-label={title}
          placeholder={placeholder}
          placeholderTextColor={fixedColors.placeholder}
          maxLength={64}
          value={text}
          onChangeText={setText}
          // The last letter may not have been drawn yet.
          onSubmitEditing={({ nativeEvent }) => submit(nativeEvent.text)}
          submitBehavior="submit"
          returnKeyType="done"
          returnKeyLabel={T('input-modal-keyboard-done')}
          style={styles.field}
        >
          {text !== '' && <ClearButton input={input} onChangeText={setText} />}
        </TextField>
        {infoComponent}
      </Body>
      <Footer
        negativeText={negativeText}
        negativeCallback={negativeCallback}
        positiveText={positiveText}
        positiveCallback={() => submit(text)}
        positiveDisable={isBlank(text)}
      />
      <View ref={end} collapsable={false} />
    </Container>
  );
}

const styles = StyleSheet.create({
  box: { width: 360, minWidth: 280 },
  tips: textStyles.body,
  field: { paddingRight: space.xs },
});
