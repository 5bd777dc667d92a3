/*
 * Draws the field for an answer to a thread and sends what is typed. The text is a draft stored
 * under a key for the thread, so it outlives this component. Sending takes the draft out and holds
 * it until the request is answered; the outcome then decides whether it is dropped or given back.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  useDraft,
  useDraftKeys,
  useHoldDraft,
  useTakeDraft,
  useWriteDraft,
} from '#common/annotations/drafts';
import type { ThreadAnnotation } from '#core';
import { useAddThreadComment } from '../../../accessors';
import { T } from '../../../i18n';
import { colors, HAIRLINE, space } from '../../../kit';
import { MessageForm } from '../message-form';
import { useKeptReply } from './use-kept-reply';

/** Takes an answer. What was typed is kept with the thread until it is sent. */
export function ReplyInput({ thread }: { thread: ThreadAnnotation }) {
  const key = useDraftKeys().reply(thread);
  const text = useDraft(key);
  const writeDraft = useWriteDraft();
  const takeDraft = useTakeDraft();
  const hold = useHoldDraft();
  const addComment = useAddThreadComment();
  const keepReply = useKeptReply();
  const [isSending, setSending] = useState(false);
  const send = () => {
    setSending(true);
    // The field may go and come back meanwhile: it must not offer the same text again.
    const sent = takeDraft(key);
    const settle = hold(key, sent);
    addComment(sent, thread, ({ errMsg }) => {
      setSending(false);
      settle(errMsg === 'success');
      // Has to follow settle: if the thread was deleted while the reply was under way, a failure
      // has just put the text back where nobody can open it, and this moves it on.
      keepReply(thread);
    });
  };
  return (
    <MessageForm
      label={T('Comments', { id: 'Reply' })}
      placeholder={T('Comments', { id: 'Reply' })}
      value={text}
      onChangeText={(typed) => writeDraft(key, typed)}
      isSending={isSending}
      onSend={send}
      style={styles.reply}
    />
  );
}

const styles = StyleSheet.create({
  reply: {
    paddingHorizontal: space.m,
    paddingVertical: space.xs,
    borderTopWidth: HAIRLINE,
    borderTopColor: colors.edge,
  },
});
