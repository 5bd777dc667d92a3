/*
 * Lists the folders a user sees and tells what may be done with each. The team-folders helpers
 * decide which folders belong to the active team and which can be opened; this code adds order,
 * ownership and leaving on top. Results are kept by memoizeLast under the exact inputs they depend
 * on, so lists and lookup functions stay the same while unrelated state changes.
 */
import { memoizeLast } from '../../base/memoize-last';
import { type ChannelInfo, ChannelPermissions } from '../../model/channels/channel-info';
import type { FolderSort } from '../../model/channels/folder-sorts';
import { isWorkspaceTeam } from '../../model/people/team-info';
import { getChannelPermission } from '../../store/permissions';
import { getActiveWorkspaceId, getUserOrMock } from '../../store/selectors';
import { makeReader } from '../make-accessor';
import { activeTeamFolders, foldersOf, isIn, mayOpen } from './team-folders';

export { activeTeamFolders };

const permissionFinder = memoizeLast(
  (channels: ChannelInfo[]) => (channelId: string) => getChannelPermission(channels, channelId),
);
export const useGetChannelPermission = makeReader(({ channel }) =>
  permissionFinder(channel.channels),
);
export const useChannelPermission = makeReader(({ channel }, channelId: string) =>
  getChannelPermission(channel.channels, channelId),
);

export const useActiveTeamFolders = makeReader(activeTeamFolders);

/**
 * Goes by team alone and does not ask mayOpen, so it can hold ids that the sorted list leaves out.
 */
const folderIds = memoizeLast((channels: ChannelInfo[], workspaceId: string | undefined) =>
  foldersOf(channels)
    .filter((folder) => isIn(workspaceId, folder))
    .map(({ channelId }) => channelId),
);
export const useActiveTeamFolderIds = makeReader((state) =>
  folderIds(state.channel.channels, getActiveWorkspaceId(state)),
);

/**
 * Takes the user id and the workspace id as strings, so that a new user object with the same id
 * does not cause another sort. The sort works in place, but on the array that filter has just
 * made, and so leaves the channels in the state as they were.
 */
const sortedFolderIds = memoizeLast(
  (
    channels: ChannelInfo[],
    { compare }: FolderSort,
    userId: string,
    workspaceId: string | undefined,
  ) =>
    foldersOf(channels)
      .filter((folder) => {
        // Without the check for an empty id, a user who has none would own every folder whose
        // creator is also empty.
        const isOwn = userId !== '' && folder.creator === userId;
        return (
          (isOwn && !isWorkspaceTeam(folder.teamId)) ||
          (isIn(workspaceId, folder) && mayOpen(channels, folder))
        );
      })
      .sort(compare)
      .map(({ channelId }) => channelId),
);
/** The user's own folders stay in the list whatever team is active, unless they belong to a workspace. */
export const useSortedFolderIds = makeReader((state) => {
  const { channels, folderSort } = state.channel;
  return sortedFolderIds(
    channels,
    folderSort,
    getUserOrMock(state).userId,
    getActiveWorkspaceId(state),
  );
});

/**
 * Looks only among the folders given, so an own folder outside the active team is not deletable
 * until that team is active.
 */
const isDeletable = memoizeLast(
  (folders: ChannelInfo[]) => (folderId: string) =>
    folders.some(({ channelId, isCreator }) => channelId === folderId && isCreator),
);
export const useGetFolderDeletable = makeReader((state) => isDeletable(activeTeamFolders(state)));
export const useFolderDeletable = makeReader((state, folderId: string) =>
  isDeletable(activeTeamFolders(state))(folderId),
);

/** The folders of a workspace are left by those only to whom they were shared by name. */
export const useFolderLeavable = makeReader((state, folderId: string) => {
  const folder = activeTeamFolders(state).find(({ channelId }) => channelId === folderId);
  // The maker of a folder cannot leave it, and a folder that is not of the active team is treated
  // the same way.
  if (!folder || folder.isCreator) return false;
  // A folder without a sharePermission counts as not shared by name, so in a workspace it cannot
  // be left.
  const { teamId, sharePermission = ChannelPermissions.NONE } = folder;
  return !isWorkspaceTeam(teamId) || sharePermission !== ChannelPermissions.NONE;
});
