/*
 * Draws a question as a panel with an optional title, up to two paragraphs and up to two buttons,
 * and registers it as a page of the router. Answers go to the callbacks that came with the props,
 * and nothing here closes the alert. Callers change its looks through style props, for which
 * `leadingOn` is a ready set.
 */
import { StyleSheet } from 'react-native';
import { AlertPanel, Button, colors, PhoneText, space, textStyles } from '../kit';
import { type ModalAlertProps, page } from '../router';

/** The phone's one question to the user. Whoever asks closes it, from the callbacks. */
function ModalAlert({
  title,
  message,
  warn,
  isOkShow = true,
  isCancelShow = true,
  okCallBack,
  cancelCallBack,
  ...given
}: ModalAlertProps) {
  // Both buttons show unless they are turned off, so a plain notice has to pass `isCancelShow` as
  // false. Escape then does nothing, since it stands for the cancel button. The caller's styles
  // come last in each list and so override the defaults, while a missing or empty title, message
  // or warning takes no space.
  return (
    <AlertPanel
      label={title}
      style={given.style}
      panelStyle={styles.panel}
      onEscape={isCancelShow ? cancelCallBack : undefined}
    >
      {title && (
        <PhoneText role="heading" numberOfLines={1} style={styles.title}>
          {title}
        </PhoneText>
      )}
      {[message, warn].map(
        (text) =>
          text && (
            <PhoneText key={text} numberOfLines={5} style={styles.paragraph}>
              {text}
            </PhoneText>
          ),
      )}
      {isOkShow && (
        <Button
          text={given.confirmText ?? ''}
          textStyle={[styles.confirmText, given.confirmTextStyle]}
          onPress={okCallBack}
          style={[styles.button, styles.confirm, given.confirmButtonStyle]}
        />
      )}
      {isCancelShow && (
        <Button
          text={given.cancelText ?? ''}
          textStyle={[styles.cancelText, given.cancelTextStyle]}
          onPress={cancelCallBack}
          style={[styles.button, styles.cancel, given.cancelButtonStyle]}
        />
      )}
    </AlertPanel>
  );
}

/** The looks of alerts that lead on, in place of one that can't be undone. */
export const leadingOn = {
  confirmButtonStyle: { backgroundColor: colors.blue },
  cancelTextStyle: { color: colors.blue },
  cancelButtonStyle: { backgroundColor: colors.quiet },
} satisfies ModalAlertProps;

/**
 * Shared by both buttons, so that their labels stay the same size.
 */
const LABEL = 18;

/**
 * Confirming has the colour of danger by default, so a harmless question needs `leadingOn` or
 * styles of its own.
 */
const styles = StyleSheet.create({
  panel: { paddingTop: space.l },
  title: { ...textStyles.title, textAlign: 'center', marginHorizontal: space.l },
  paragraph: { ...textStyles.body, marginTop: space.m, marginHorizontal: space.l },
  button: { minHeight: 36, marginHorizontal: space.l },
  confirm: { marginTop: space.l, marginBottom: space.s, backgroundColor: colors.danger },
  confirmText: { fontSize: LABEL, color: colors.white },
  cancel: { marginBottom: space.m, backgroundColor: colors.clear },
  cancelText: { fontSize: LABEL, color: colors.text },
});

/**
 * Gestures are turned off, which leaves the answer to the buttons and to Escape.
 */
export const modalAlert = page(
  { key: 'ModalAlert', type: 'alert', gestureEnabled: false },
  ModalAlert,
);
