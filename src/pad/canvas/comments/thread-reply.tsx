/*
 * Draws the row in which an answer is written, with the user's avatar, a growing field and the
 * send button. The text is kept through useDraftField, and a press sends it to the given thread.
 * Text not being sent is also given to useUnsentAnswer with that thread, so it can be offered for
 * copying if the thread is taken away.
 */
import { useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { type ThreadAnnotation, useAuthUserAvatar } from '#core';
import { T } from '../../i18n';
import { AvatarView, endWriting, space } from '../../kit';
import { useAddThreadComment } from '../annotations';
import { type Draft, useDraftField } from './draft';
import { MessageField } from './message-field';
import { SendButton } from './send-button';
import { useUnsentAnswer } from './use-unsent-answer';

interface ThreadReplyProps {
  thread: ThreadAnnotation;
  draft: Draft;
  /**
   * Called again each time the field changes its size, which lets the parent make room for the
   * keyboard as the answer grows.
   */
  onLayout(): void;
}

/** Takes an answer. Only one that was sent leaves the field. */
export function ThreadReply({ thread, draft, onLayout }: ThreadReplyProps) {
  const { avatar } = useAuthUserAvatar();
  const addComment = useAddThreadComment();
  const input = useRef<TextInput>(null);
  const { text, isSending, write, send } = useDraftField(draft);
  // What is being sent is given back with its answer.
  useUnsentAnswer(thread, isSending ? '' : text);
  // send supplies the answer and a callback, and the first function puts the thread between them
  // as addComment expects. The second ends the writing in this very field, for which the ref is
  // kept.
  const reply = () =>
    send(
      (answer, callback) => addComment(answer, thread, callback),
      () => endWriting(input.current),
    );
  return (
    <View style={styles.reply}>
      <View style={styles.avatar}>
        <AvatarView avatar={avatar} />
      </View>
      <MessageField
        ref={input}
        placeholder={T('comment-reply')}
        value={text}
        onChangeText={write}
        isBusy={isSending}
        onLayout={onLayout}
        style={styles.field}
      />
      <SendButton text={text} isBusy={isSending} onPress={reply} />
    </View>
  );
}

/**
 * The avatar's box is 40 high, as are the send button and an empty field, so the three line up on
 * one line. As the field grows to at most 100, the other two stay at its bottom.
 */
const styles = StyleSheet.create({
  reply: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: space.xs,
    paddingHorizontal: space.m,
    paddingVertical: space.s,
  },
  avatar: { height: 40, justifyContent: 'center' },
  field: { flex: 1, maxHeight: 100 },
});
