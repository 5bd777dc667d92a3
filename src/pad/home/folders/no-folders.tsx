/*
 * Decides what to show while a team has no folders to list: a skeleton, an offline notice, a
 * failure with a retry, or the notice that there are none. The request behind the retry also
 * serves `useFoldersUntilListed`. It puts the folders it gets into the store.
 */
import {
  AsyncStates,
  actions,
  getApi,
  makePerformer,
  useActiveTeamId,
  useChannelsState,
  useIsActiveWorkspaceWritable,
} from '#core';
import { folderListOf, useIsOutdated, useUntilDriveLists } from '../../data/data-center';
import { T } from '../../i18n';
import { Button } from '../../kit';
import { FailureNotice, OfflineNotice, PageNotice, useIsOffline } from '../page-notice';
import { SkeletonFolderList } from '../skeletons/folder-list';
import { useNewFolder } from '../use-new-folder';

const useListAgain = makePerformer(async ({ dispatch, getState }): Promise<void> => {
  // Reads the live state at each call, so that comparing two results shows whether the source or
  // the team has changed.
  const place = () => `${getState().source.source} ${getState().team.activeTeamId}`;
  const asked = place();
  const { folders } = await getApi().listFolders({ teamId: getState().team.activeTeamId });
  // If the user went from 'plim team.1' to 'local team.1' during the request, the answer is
  // dropped; its folders would otherwise be added to the wrong list.
  if (place() === asked) dispatch(actions.channel.addChannels(folders));
});

/** Whether nobody knows which folders the team has: the device alone was asked, and has none. */
export const useAreFoldersUnknown = () => useIsOutdated(folderListOf(useActiveTeamId()));

export const useFoldersUntilListed = () =>
  useUntilDriveLists(folderListOf(useActiveTeamId()), useListAgain());

/** In place of folders, while there are none. */
export function NoFolders() {
  const isLoading = useChannelsState() === AsyncStates.PENDING;
  const isOffline = useIsOffline();
  const hasFailed = useAreFoldersUnknown();
  const canCreate = useIsActiveWorkspaceWritable();
  const listAgain = useListAgain();
  const newFolder = useNewFolder();
  // The order matters: being offline is told before a failed listing, and the team is called empty
  // only when none of the three holds.
  if (isLoading) return <SkeletonFolderList />;
  if (isOffline) return <OfflineNotice />;
  if (hasFailed) return <FailureNotice title={T('home-folders-failed')} onTryAgain={listAgain} />;
  return (
    <PageNotice
      title={T('home-folders-empty')}
      info={T(canCreate ? 'home-folders-empty-info' : 'home-folders-empty-guest-info')}
    >
      {canCreate && <Button text={T('home-folder-create-folder')} onPress={newFolder} />}
    </PageNotice>
  );
}
