/*
 * Puts a text field over the canvas in which one message of a thread can be changed and sent. The
 * text lives in useEditedText, not here: typing goes in through write, and send hands back a
 * function that has to be told how the request ended. While the request runs, isSending is passed
 * to the form. The modal closes itself only after a success.
 */
import { useEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { useEditedText } from '#common/annotations/use-edited-text';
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
  const { text, write, send } = useEditedText(row);
  const noteQuestion = useOnlyNewest();
  const [isSending, setSending] = useState(false);
  const editThread = useEditThreadMessage();
  const editComment = useEditCommentMessage();
  const input = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => input.current?.focus(), PAUSE);
    return () => clearTimeout(timer);
  }, []);

  const save = () => {
    setSending(true);
    // Noted as the request goes out, so that an answer arriving after this editor is gone cannot
    // call onClose and shut another one. The settle call below has no such condition: the text
    // must be dropped or kept even when nobody is looking.
    const isOpen = noteQuestion();
    const settle = send();
    const onAnswer: ActionCallback = ({ errMsg }) => {
      setSending(false);
      if (errMsg === 'success' && isOpen()) onClose();
      settle(errMsg === 'success');
    };
    // A row without a commentId is the thread's own opening message, which the thread alone
    // identifies.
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
          onChangeText={write}
          isSending={isSending}
          onSend={save}
        />
      </KeyboardSheet>
    </Shade>
  );
}
