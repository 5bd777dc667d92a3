import { makePerformer } from '#core';
import { canvasModule } from '#native/canvas/module';
import { useAddThreadAnnotation } from '../../accessors';
import { T } from '../../i18n';
import { COMMENT_STATE } from '../comment-state';
import type { Commenting } from '../use-commenting';
import { KeyboardSheet } from './keyboard-sheet';
import { MessageForm } from './message-form';

/** The place for a new comment is still marked on the canvas. */
const useIsPlaceMarked = makePerformer(({ getState }): boolean => {
  const { activeId, activePosition } = getState().annotation.thread;
  return !activeId && activePosition !== null;
});

/** Takes the first words of a new thread, at the spot that the user has touched. */
export function AddCommentInput(props: Commenting) {
  const { draft, setDraft, isSending, setSending, setCommentState, setCommentInputVisible } = props;
  const addThread = useAddThreadAnnotation();
  const isPlaceMarked = useIsPlaceMarked();

  const send = () => {
    setSending(true);
    setCommentInputVisible(false);
    addThread(draft, (result) => {
      setSending(false);
      if (result.errMsg === 'success') {
        const { id } = result.data;
        setDraft('');
        setTimeout(() => canvasModule.setActiveAnnotation(id));
      } else if (isPlaceMarked()) {
        setCommentInputVisible(true);
        setCommentState(COMMENT_STATE.ADD);
      }
    });
  };

  return (
    <KeyboardSheet>
      <MessageForm
        autoFocus
        label={T('Comments', { id: 'AddComment' })}
        placeholder={T('Comments', { id: 'AddComment' })}
        value={draft}
        onChangeText={setDraft}
        isSending={isSending}
        onSend={send}
      />
    </KeyboardSheet>
  );
}
