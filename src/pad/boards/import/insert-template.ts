import { actions, getApi, makePerformer } from '#core';
import { logRefusal } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';

/** Puts the page of a template before the one that is open now, wherever the user is by then. */
export const useInsertTemplate = makePerformer(
  async ({ dispatch, getState }, templateId: string): Promise<void> => {
    const { channel, quill } = getState();
    const { boardId } = channel.activeBoard;
    const pageId = quill.activePageId;
    dispatch(actions.ui.setImportModalVisible(false));
    try {
      const page = await getApi().insertTemplateToBoard({ boardId, pageId, templateId });
      if (getState().channel.activeBoard.boardId !== boardId) return;
      dispatch(actions.quill.addPages([page], pageId));
      dispatch(actions.quill.setActivePageId(page.pageId));
    } catch (error) {
      logRefusal(error, 'Failed to apply template: ');
      showToast(T('toast-page-created-failed'));
    }
  },
);
