import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDraft, useHoldDraft, useTakeDraft, useWriteDraft } from '#common/annotations/drafts';
import { type ActionCallback, isLostSignIn, type ThreadAnnotation } from '#core';
import { T } from '../../i18n';
import { Button, LoadingViewOr, offerToCopy, space, useOnlyNewest } from '../../kit';
import { MessageField } from './message-field';
import { useUnsentAnswer } from './use-unsent-answer';

interface MessageEditorProps {
  thread: ThreadAnnotation;
  /** By which the text is kept until it is saved or canceled. */
  draftKey: string;
  message: string;
  onLayout(): void;
  onCancel(): void;
  onDone(text: string, callback: ActionCallback): void;
}

/** Takes the place of a message while its author changes it. */
export function MessageEditor(props: MessageEditorProps) {
  const { thread, draftKey, message, onLayout, onCancel, onDone } = props;
  const begun = useDraft(draftKey);
  const writeDraft = useWriteDraft();
  const takeDraft = useTakeDraft();
  const hold = useHoldDraft();
  // What the author types is never replaced, whatever becomes of the message meanwhile.
  const [text, setText] = useState(begun || message);
  const [isSaving, setSaving] = useState(false);
  // What is being saved is given back with its answer.
  useUnsentAnswer(thread, isSaving || text === message ? '' : text);
  const noteQuestion = useOnlyNewest();
  const save = () => {
    const counts = noteQuestion();
    setSaving(true);
    takeDraft(draftKey);
    const settle = hold(draftKey, text);
    onDone(text, (result) => {
      const hasFailed = result.errMsg === 'failed';
      settle(!hasFailed);
      // With the sign-in the editor goes as well.
      const isOpen = counts() && !(hasFailed && isLostSignIn(result.data));
      if (isOpen) {
        setSaving(false);
        if (!hasFailed) onCancel();
      } else if (hasFailed) {
        offerToCopy(text, { key: 'default', text: T('comment-edit-comment-failed') });
      }
    });
  };
  return (
    <View style={styles.editor}>
      <MessageField
        placeholder={T('comment-thread-edit-placeholder')}
        value={text}
        onChangeText={(written) => {
          setText(written);
          writeDraft(draftKey, written === message ? '' : written);
        }}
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
            takeDraft(draftKey);
            onCancel();
          }}
          style={styles.button}
        />
        <LoadingViewOr loading={isSaving} width={32} style={styles.saving}>
          <Button
            text={T('default-done')}
            disabled={text === message}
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
