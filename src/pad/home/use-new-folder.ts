import { actions, getActiveWorkspaceId, makePerformer, type Performing } from '#core';
import { withAccount } from '../boards/actions/with-account';

/** Asks for the name of a new folder, which belongs to the active workspace. */
export const useNewFolder = makePerformer(
  withAccount((store: Performing) => {
    const teamId = getActiveWorkspaceId(store.getState());
    store.dispatch(actions.ui.setNameFolderModal(true, { type: 'create', teamId }));
  }),
);
