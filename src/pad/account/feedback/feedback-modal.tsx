/*
 * Holds the text and the attachments of a report until the user sends it or gives up. The slots
 * live in `useAttachments`, and each of the two rows works on its own place in them. Whoever ends
 * the form also settles who deletes the files: on sending they pass to `submitFeedback`, otherwise
 * the form removes them when it unmounts. Both ways out go through `onRequestClose`, so the opener
 * has to take the form away when it is called.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { isProduction } from '#common/build-flags';
import { plimModule } from '#native/plim';
import { openSitePage, useAuthState } from '../../accessors';
import { T } from '../../i18n';
import {
  Body,
  Button,
  Container,
  endsWriting,
  Header,
  showToast,
  space,
  TextField,
  TextLink,
  ThemedText,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { AttachmentRow } from './attachment-row';
import { filesOf, useAttachments } from './attachments';
import { sendSupportTicket, submitFeedback } from './submit-feedback';

export interface FeedbackModalProps {
  /** A picture of what the user was looking at. The form deletes it in the end. */
  screenshotPath: string;
  /**
   * Has to unmount the form, because the clean-up of the files hangs on that.
   */
  onRequestClose: () => void;
}

/** In which the user tells of a problem, and sends along what shows it. */
export function FeedbackModal({ screenshotPath, onRequestClose }: FeedbackModalProps) {
  const { themeColors } = useAppThemeDesign();
  const { email } = useAuthState();
  const [description, setDescription] = useState('');
  const { slots, count, isPreparing, add, remove } = useAttachments(screenshotPath);
  const input = useRef<TextInput>(null);
  const end = useRef<View>(null);

  // A ref and not state, because the clean-up reads it on unmounting, when no further render would
  // bring it a new value.
  const isSubmitted = useRef(false);
  // An effect event sees the slots of the latest render. An ordinary function caught by the effect
  // below would keep those of the first render, which are still empty, and the files would stay
  // behind.
  const discard = useEffectEvent(() => {
    if (!isSubmitted.current) plimModule.removeFiles(filesOf(slots));
  });
  useEffect(() => () => discard(), []);

  /** Browsers take the focus from the field before a button hears that it was pressed. */
  const wasWriting = useRef(false);
  // Runs in the capture phase, before the pressed child gets its turn, and notes whether the field
  // has the focus. Answering `false` leaves the touch to that child; `true` would take the press
  // away from the buttons.
  const onTouchStart = () => {
    wasWriting.current = input.current?.isFocused() ?? false;
    return false;
  };
  // While the user is writing, the first press only ends the writing and the form stays. The flag
  // is cleared so that a press that comes without a new touch, as from a keyboard, can close it.
  const close = () => {
    if (!wasWriting.current) return onRequestClose();
    wasWriting.current = false;
    input.current?.blur();
  };
  // The two checks come first and leave the form open. After them the order matters: `isSubmitted`
  // has to be set before the form closes, or `discard` would delete the files that are about to be
  // packed. `submitFeedback` is not awaited, so the form is gone while the upload goes on.
  const submit = () => {
    if (description === '') return showToast(T('feedback-without-issue-error'));
    if (isPreparing) return showToast(T('feedback-wait-compress'));
    isSubmitted.current = true;
    if (isProduction) sendSupportTicket({ email, description });
    onRequestClose();
    submitFeedback({ description, attachments: filesOf(slots) });
  };

  return (
    <View
      {...endsWriting}
      onStartShouldSetResponderCapture={onTouchStart}
      style={StyleSheet.absoluteFill}
    >
      <Container
        keyboardAvoid
        keyboardAvoidRef={end}
        keyboardInputRef={input}
        contentContainerStyle={styles.box}
      >
        <Header title={T('feedback-title')} onRequestClose={close} />
        <Body style={styles.body}>
          <ThemedText value={T('feedback-describe-issue')} style={textStyles.label} />
          <View ref={end} collapsable={false}>
            <TextField
              ref={input}
              multiline
              aria-label={T('feedback-describe-issue')}
              value={description}
              onChangeText={setDescription}
              style={[styles.description, { borderColor: themeColors.plim_blue }]}
            />
          </View>
          <ThemedText value={T('feedback-attach-file')} style={[textStyles.label, styles.files]}>
            <ThemedText
              value={`  ${count}/${slots.length}`}
              style={[textStyles.note, { color: themeColors.fill_2 }]}
            />
          </ThemedText>
          {([0, 1] as const).map((place) => (
            <AttachmentRow
              key={place}
              upload={slots[place]}
              disable={isPreparing}
              onClickUpload={() => void add(place)}
              onClickRemove={() => remove(place)}
            />
          ))}
          <Notice />
        </Body>
        <View style={styles.buttons}>
          <Button kind="quiet" text={T('feedback-cancel')} onPress={close} />
          <Button
            text={T('feedback-submit')}
            onPress={submit}
            style={(description === '' || isPreparing) && styles.dimmed}
          />
        </View>
      </Container>
    </View>
  );
}

/**
 * One running sentence in five translated pieces, the second and fourth of which are links. They
 * are nested in one text so that they wrap together.
 */
function Notice() {
  const { themeColors } = useAppThemeDesign();
  return (
    <ThemedText
      value={T('feedback-notice-1')}
      style={[textStyles.note, styles.notice, { color: themeColors.fill_2 }]}
    >
      <TextLink value={T('feedback-notice-2')} onPress={() => openSitePage('privacy/')} />
      {T('feedback-notice-3')}
      <TextLink value={T('feedback-notice-4')} onPress={() => openSitePage('terms-of-service/')} />
      {T('feedback-notice-5')}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  box: { width: 540 },
  body: { gap: space.m },
  description: { height: 80 },
  files: { marginTop: space.xs },
  notice: { lineHeight: 20, marginTop: space.xs },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: space.s, padding: space.l },
  dimmed: { opacity: 0.2 },
});
