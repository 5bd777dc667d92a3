import { type RefObject, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { type ThreadAnnotation, useAuthUserAvatar } from '#core';
import { T } from '../../i18n';
import { AvatarView, space } from '../../kit';
import { useAddThreadComment } from '../annotations';
import { MessageField } from './message-field';
import { SendButton } from './send-button';
import { type Draft, useDraft } from './use-draft';
import { useUnsentAnswer } from './use-unsent-answer';

interface ThreadReplyProps {
  thread: ThreadAnnotation;
  draft: RefObject<Draft>;
  onLayout(): void;
}

/** Takes an answer. Only one that was sent leaves the field. */
export function ThreadReply({ thread, draft, onLayout }: ThreadReplyProps) {
  const { avatar } = useAuthUserAvatar();
  const addComment = useAddThreadComment();
  const input = useRef<TextInput>(null);
  const [text, setText] = useDraft(draft, thread.id);
  const [isReplying, setReplying] = useState(false);
  useUnsentAnswer(thread, text);
  const reply = () => {
    setReplying(true);
    addComment(text, thread, ({ errMsg }) => {
      setReplying(false);
      if (errMsg === 'success') setText('');
      input.current?.blur();
    });
  };
  return (
    <View style={styles.reply}>
      <View style={styles.avatar}>
        <AvatarView avatar={avatar} />
      </View>
      <MessageField
        ref={input}
        placeholder={T('comment-reply')}
        value={text}
        onChangeText={setText}
        isBusy={isReplying}
        onLayout={onLayout}
        style={styles.field}
      />
      <SendButton isEmpty={text === ''} isBusy={isReplying} onPress={reply} />
    </View>
  );
}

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
