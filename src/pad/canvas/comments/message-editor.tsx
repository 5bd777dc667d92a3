/*
 * Lets an author rewrite a message in place. The text comes from useEditedText, and saving hands
 * it to onDone with a callback for the result. That callback settles the edit and then closes the
 * editor, frees it for another try, or offers the text for copying. Until a save begins, changed
 * text is also given to useUnsentAnswer, in case the editor is taken away.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEditedText } from '#common/annotations/use-edited-text';
import {
  type ActionCallback,
  isLostSignIn,
  type ThreadAnnotation,
  type ThreadComment,
} from '#core';
import { T } from '../../i18n';
import { Button, LoadingViewOr, offerToCopy, space, useOnlyNewest } from '../../kit';
import { MessageField } from './message-field';
import { useUnsentAnswer } from './use-unsent-answer';

interface MessageEditorProps {
  thread: ThreadAnnotation;
  /** The thread itself for its first words, or an answer. */
  data: ThreadAnnotation | ThreadComment;
  onLayout(): void;
  onCancel(): void;
  onDone(text: string, callback: ActionCallback): void;
}

/** Takes the place of a message while its author changes it. */
export function MessageEditor(props: MessageEditorProps) {
  const { thread, data, onLayout, onCancel, onDone } = props;
  const { message } = data;
  const { text, write, giveUp, send } = useEditedText(data);
  // Set back only when the editor is still open at the answer. Text equal to the message counts as
  // nothing unsent, so leaving an untouched editor offers no copy.
  const [isSaving, setSaving] = useState(false);
  // What is being saved is given back with its answer.
  useUnsentAnswer(thread, isSaving || text === message ? '' : text);
  const noteQuestion = useOnlyNewest();
  const save = () => {
    const counts = noteQuestion();
    setSaving(true);
    // Taken before onDone is called, so that settle exists even if the callback runs at once.
    const settle = send();
    onDone(text, (result) => {
      const hasFailed = result.errMsg === 'failed';
      settle(!hasFailed);
      // With the sign-in the editor goes as well.
      const isOpen = counts() && !(hasFailed && isLostSignIn(result.data));
      // An open editor closes on success, and on failure becomes writable again with its text. One
      // that no longer counts, or goes with the sign-in, can only offer the failed text for
      // copying. A late success needs nothing more.
      if (isOpen) {
        setSaving(false);
        if (!hasFailed) onCancel();
      } else if (hasFailed) {
        offerToCopy(text, T('comment-edit-comment-failed'));
      }
    });
  };
  return (
    <View style={styles.editor}>
      <MessageField
        placeholder={T('comment-thread-edit-placeholder')}
        value={text}
        onChangeText={write}
        isBusy={isSaving}
        autoFocus
        onLayout={onLayout}
        style={styles.field}
      />
      <View style={styles.buttons}>
        <Button
          kind="quiet"
          text={T('default-cancel')}
          onPress={() => {
            giveUp();
            onCancel();
          }}
          style={styles.button}
        />
        <LoadingViewOr loading={isSaving} width={32} style={styles.saving}>
          <Button
            text={T('default-done')}
            disabled={text === message || text.trim() === ''}
            onPress={save}
            style={styles.button}
          />
        </LoadingViewOr>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { marginTop: space.xs, gap: space.xs },
  field: { maxHeight: 100 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: space.xs },
  button: { height: 32, paddingHorizontal: space.s },
  saving: { width: 64, alignItems: 'center' },
});
