import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { actions, makeDispatcher, makePerformer, makeReader, type ThreadAnnotation } from '#core';
import { useAddThreadComment } from '../../../accessors';
import { T } from '../../../i18n';
import { colors, HAIRLINE, space } from '../../../kit';
import { MessageForm } from '../message-form';

const useSavedMessage = makeReader(
  ({ annotation }, threadId: string) => annotation.thread.idToSavedInputMessage.get(threadId) ?? '',
);
/** What was typed since then stays. */
const useForgetSent = makePerformer(
  ({ dispatch, getState }, threadId: string, sent: string): void => {
    const typed = getState().annotation.thread.idToSavedInputMessage.get(threadId);
    if (typed === sent) dispatch(actions.thread.saveInputMessage(threadId, ''));
  },
);
const useSaveMessage = makeDispatcher(actions.thread.saveInputMessage);

/** Takes an answer. What was typed is kept with the thread until it is sent. */
export function ReplyInput({ thread }: { thread: ThreadAnnotation }) {
  const text = useSavedMessage(thread.id);
  const saveMessage = useSaveMessage();
  const forgetSent = useForgetSent();
  const addComment = useAddThreadComment();
  const [isSending, setSending] = useState(false);
  const send = () => {
    setSending(true);
    addComment(text, thread, ({ errMsg }) => {
      setSending(false);
      if (errMsg === 'success') forgetSent(thread.id, text);
    });
  };
  return (
    <MessageForm
      label={T('Comments', { id: 'Reply' })}
      placeholder={T('Comments', { id: 'Reply' })}
      value={text}
      onChangeText={(typed) => saveMessage(thread.id, typed)}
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
