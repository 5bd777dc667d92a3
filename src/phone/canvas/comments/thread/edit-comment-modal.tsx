import { useEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { type ActionCallback, actions, makePerformer, type ThreadAnnotation } from '#core';
import { useEditCommentMessage, useEditThreadMessage } from '../../../accessors';
import { T } from '../../../i18n';
import { useOnlyNewest } from '../../../kit';
import { KeyboardSheet } from '../keyboard-sheet';
import { MessageForm } from '../message-form';
import type { ThreadRow } from './comment-thread-page';
import { Shade } from './shade';

interface EditCommentModalProps {
  thread: ThreadAnnotation;
  row: ThreadRow;
  onClose: () => void;
}

/** Milliseconds until the field is there to take the focus. */
const PAUSE = 50;

const draftOf = (row: ThreadRow) => `edit/${'commentId' in row ? row.commentId : row.id}`;

/** What could not be saved after its editor had closed; it is there when that opens again. */
const useTakeKept = makePerformer(({ dispatch, getState }, row: ThreadRow) => {
  const kept = getState().annotation.thread.idToSavedInputMessage.get(draftOf(row));
  if (kept) dispatch(actions.thread.saveInputMessage(draftOf(row), ''));
  return kept;
});
const useKeep = makePerformer(({ dispatch }, row: ThreadRow, text: string) => {
  dispatch(actions.thread.saveInputMessage(draftOf(row), text));
});

/** Lets users write anew what they have said. */
export function EditCommentModal({ thread, row, onClose }: EditCommentModalProps) {
  const [text, setText] = useState(row.message);
  const takeKept = useTakeKept();
  const keep = useKeep();
  const ask = useOnlyNewest();
  const [isSending, setSending] = useState(false);
  const editThread = useEditThreadMessage();
  const editComment = useEditCommentMessage();
  const input = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => input.current?.focus(), PAUSE);
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    const kept = takeKept(row);
    if (kept) setText(kept);
  }, [takeKept, row]);

  const save = () => {
    setSending(true);
    const isOpen = ask();
    const onAnswer: ActionCallback = ({ errMsg }) => {
      setSending(false);
      if (errMsg === 'success' && isOpen()) onClose();
      if (errMsg === 'failed' && !isOpen()) keep(row, text);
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
