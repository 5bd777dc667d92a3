import { useDraft, useHoldDraft, useTakeDraft, useWriteDraft } from '#common/annotations/drafts';
import { makePerformer } from '#core';
import { useAddThreadAnnotation } from '../../accessors';
import { T } from '../../i18n';
import { COMMENT_STATE } from '../comment-state';
import type { Commenting } from '../use-commenting';
import { KeyboardSheet } from './keyboard-sheet';
import { MessageForm } from './message-form';

/** For which place on which board something is written. */
const useGetPlace = makePerformer(({ getState }) => {
  const { annotation, channel } = getState();
  const { activeId, activePosition } = annotation.thread;
  return { boardId: channel.activeBoard.boardId, at: activeId ? null : activePosition };
});

/** Takes the first words of a new thread, at the spot that the user has touched. */
export function AddCommentInput(props: Commenting) {
  const { draftKey, setCommentState, setCommentInputVisible, close } = props;
  const draft = useDraft(draftKey);
  const writeDraft = useWriteDraft();
  const takeDraft = useTakeDraft();
  const hold = useHoldDraft();
  const addThread = useAddThreadAnnotation();
  const getPlace = useGetPlace();

  const send = () => {
    const place = getPlace();
    /** The user may have left the place by then, or have begun to write elsewhere. */
    const isStillThere = () => {
      const { boardId, at } = getPlace();
      return at !== null && at === place.at && boardId === place.boardId;
    };
    const sent = takeDraft(draftKey);
    const settle = hold(draftKey, sent);
    // It can't be canceled any more.
    close();
    addThread(sent, (result) => {
      settle(result.errMsg === 'success');
      if (result.errMsg === 'success' || !isStillThere()) return;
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
        onChangeText={(text) => writeDraft(draftKey, text)}
        isSending={false}
        onSend={send}
      />
    </KeyboardSheet>
  );
}
