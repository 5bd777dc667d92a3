import { useEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { useDraftKeys, useHoldDraft, useTakeDraft } from '#common/annotations/drafts';
import type { ActionCallback, ThreadAnnotation } from '#core';
import { useEditCommentMessage, useEditThreadMessage } from '../../../accessors';
import { T } from '../../../i18n';
import { useOnlyNewest } from '../../../kit';
import { KeyboardSheet } from '../keyboard-sheet';
import { MessageForm } from '../message-form';
import type { ThreadRow } from './comment-item';
import { Shade } from './shade';

interface EditCommentModalProps {
  thread: ThreadAnnotation;
  row: ThreadRow;
  onClose: () => void;
}

/** Milliseconds until the field is there to take the focus. */
const PAUSE = 50;

/** Lets users write anew what they have said. */
export function EditCommentModal({ thread, row, onClose }: EditCommentModalProps) {
  const [text, setText] = useState(row.message);
  const takeDraft = useTakeDraft();
  const hold = useHoldDraft();
  const noteQuestion = useOnlyNewest();
  const [isSending, setSending] = useState(false);
  const editThread = useEditThreadMessage();
  const editComment = useEditCommentMessage();
  const input = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => input.current?.focus(), PAUSE);
    return () => clearTimeout(timer);
  }, []);
  const key = useDraftKeys().edit(row);
  useEffect(() => {
    const unsaved = takeDraft(key);
    if (unsaved) setText(unsaved);
  }, [takeDraft, key]);

  const save = () => {
    setSending(true);
    const isOpen = noteQuestion();
    const settle = hold(key, text);
    const onAnswer: ActionCallback = ({ errMsg }) => {
      setSending(false);
      if (errMsg === 'success' && isOpen()) onClose();
      // From a closed editor it is there when that opens again.
      settle(errMsg === 'success', isOpen());
    };
    if ('commentId' in row) editComment(thread, row.commentId, text, onAnswer);
    else editThread(thread, text, onAnswer);
  };
  return (
    <Shade label={T('Comments', { id: 'EditComment' })} onClose={onClose}>
      <KeyboardSheet>
        <MessageForm
          ref={input}
          label={T('Comments', { id: 'EditComment' })}
          value={text}
          onChangeText={setText}
          isSending={isSending}
          onSend={save}
        />
      </KeyboardSheet>
    </Shade>
  );
}
