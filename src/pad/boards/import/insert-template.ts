import { actions, getApi, isLostSignIn, Log, makePerformer } from '#core';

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
      if (isLostSignIn(error)) Log.info('Reset authentication.');
      else Log.debugError('Failed to apply template: ', error);
    }
  },
);
