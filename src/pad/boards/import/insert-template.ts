/*
 * Takes a snapshot of the state at the tap, closes the import modal, then waits for the template's
 * strokes and for the new page before it touches the page list. The board may change during that
 * wait, so the live state is read again before each dispatch that follows.
 */
import { actions, getApi, makePage, makePerformer, mayTurnPage } from '#core';
import { ensureStrokesArrived, logRefusal } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { hasRoomForPage } from '../pages/page-actions';

/** Puts the page of a template before the one that is open now. */
export const useInsertTemplate = makePerformer(async (store, templateId: string): Promise<void> => {
  const { dispatch, getState } = store;
  const asked = getState();
  const { boardId } = asked.channel.activeBoard;
  const pageId = asked.quill.activePageId;
  dispatch(actions.ui.setImportModalVisible(false));
  if (!hasRoomForPage(store)) return;
  try {
    // A photo may still be on its way to one's own.
    await ensureStrokesArrived(templateId);
    const insert = () => getApi().insertTemplateToBoard({ boardId, pageId, templateId });
    const page = await makePage(insert, {
      boardId,
      insertAtId: pageId,
      known: asked.quill.pages,
    });
    // Another board may be open by now, and its page list must not receive a page made for this
    // one.
    if (getState().channel.activeBoard.boardId !== boardId) return;
    dispatch(actions.quill.addPages([page], pageId));
    // The page is added in either case; only the turning to it depends on what changed since the
    // snapshot.
    if (mayTurnPage(asked, getState())) dispatch(actions.quill.setActivePageId(page.pageId));
  } catch (error) {
    logRefusal(error, 'Failed to apply template: ');
    showToast(T('toast-page-created-failed'));
  }
});
