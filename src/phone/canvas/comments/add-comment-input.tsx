import { makePerformer } from '#core';
import { canvasModule } from '#native/canvas/module';
import { useAddThreadAnnotation } from '../../accessors';
import { T } from '../../i18n';
import { COMMENT_STATE } from '../comment-state';
import type { Commenting } from '../use-commenting';
import { KeyboardSheet } from './keyboard-sheet';
import { MessageForm } from './message-form';
import { useClearDraft, useDraft, useReturnDraft, useWriteDraft } from './new-comment';

/** For which place on which board something is written. */
const useGetPlace = makePerformer(({ getState }) => {
  const { annotation, channel } = getState();
  const { activeId, activePosition } = annotation.thread;
  return { boardId: channel.activeBoard.boardId, at: activeId ? null : activePosition };
});

/** Takes the first words of a new thread, at the spot that the user has touched. */
export function AddCommentInput({ setCommentState, setCommentInputVisible }: Commenting) {
  const draft = useDraft();
  const writeDraft = useWriteDraft();
  const clearDraft = useClearDraft();
  const returnDraft = useReturnDraft();
  const addThread = useAddThreadAnnotation();
  const getPlace = useGetPlace();

  const send = () => {
    const place = getPlace();
    /** The user may have left the place by then, or have begun to write elsewhere. */
    const isStillThere = () => {
      const { boardId, at } = getPlace();
      return at !== null && at === place.at && boardId === place.boardId;
    };
    clearDraft();
    setCommentInputVisible(false);
    addThread(draft, (result) => {
      if (result.errMsg === 'success') {
        const { id } = result.data;
        if (isStillThere()) setTimeout(() => canvasModule.setActiveAnnotation(id));
        return;
      }
      returnDraft(place.boardId, draft);
      if (!isStillThere()) return;
      setCommentInputVisible(true);
      setCommentState(COMMENT_STATE.ADD);
    });
  };

  return (
    <KeyboardSheet>
      <MessageForm
        autoFocus
        label={T('Comments', { id: 'AddComment' })}
        placeholder={T('Comments', { id: 'AddComment' })}
        value={draft}
        onChangeText={writeDraft}
        isSending={false}
        onSend={send}
      />
    </KeyboardSheet>
  );
}
