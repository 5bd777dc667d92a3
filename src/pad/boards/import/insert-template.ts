import { isUnanswered } from '#common/network/unanswered';
import {
  type AppState,
  actions,
  fromHere,
  getApi,
  makePerformer,
  mayTurnPage,
  type PageInfo,
} from '#core';
import { ensureStrokesArrived, logRefusal } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';

/** The service may have made the page although its answer got lost: then a new one lies before the open one. */
function findMade({ quill, channel }: AppState): () => Promise<PageInfo | undefined> {
  const list = fromHere(() => getApi().listPages({ boardId: channel.activeBoard.boardId }));
  return async () => {
    const { pages } = await list();
    const made = pages[pages.findIndex(({ pageId }) => pageId === quill.activePageId) - 1];
    return quill.pages.some(({ pageId }) => pageId === made?.pageId) ? undefined : made;
  };
}

/** Puts the page of a template before the one that is open now. */
export const useInsertTemplate = makePerformer(
  async ({ dispatch, getState }, templateId: string): Promise<void> => {
    const asked = getState();
    const { boardId } = asked.channel.activeBoard;
    const pageId = asked.quill.activePageId;
    const find = findMade(asked);
    dispatch(actions.ui.setImportModalVisible(false));
    try {
      // A photo may still be on its way to one's own.
      await ensureStrokesArrived(templateId);
      const inserting = getApi().insertTemplateToBoard({ boardId, pageId, templateId });
      const page = await inserting.catch(async (error) => {
        const made = isUnanswered(error) && (await find().catch(() => {}));
        if (made) return made;
        throw error;
      });
      if (getState().channel.activeBoard.boardId !== boardId) return;
      dispatch(actions.quill.addPages([page], pageId));
      if (mayTurnPage(asked, getState())) dispatch(actions.quill.setActivePageId(page.pageId));
    } catch (error) {
      logRefusal(error, 'Failed to apply template: ');
      showToast(T('toast-page-created-failed'));
    }
  },
);
