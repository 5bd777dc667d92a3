/*
 * Gives views the channel part of the state and the callbacks that change it. Readers select from
 * the state and dispatchers turn their arguments into actions. The performers for folder users
 * look at the state at the moment of the call and dispatch a request only if their condition
 * holds. They return nothing, so a view that wants the users has to read them from the state.
 */
import { useCallback } from 'react';
import { isTemplatesChannel } from '../../model/channels/channel-kinds';
import { isWorkspaceTeam } from '../../model/people/team-info';
import { channel } from '../../store/actions/channel';
import { getActiveChannelOrMock, getActiveTeamOrMock, getChannel } from '../../store/selectors';
import { makeDispatcher, makePerformer, makeReader } from '../make-accessor';

export const useChannels = makeReader(({ channel }) => channel.channels);
export const useChannelsState = makeReader(({ channel }) => channel.channelsState);
export const useChannelById = makeReader(getChannel);

export const useActiveChannelId = makeReader(({ channel }) => channel.activeChannelId);
export const useActiveChannel = makeReader(getActiveChannelOrMock);
export const useActiveChannelOffset = makeReader(
  (state) => getActiveChannelOrMock(state).scrollOffset ?? 0,
);
export const useIsActiveTemplateChannel = makeReader(({ channel }) =>
  isTemplatesChannel(channel.activeChannelId),
);
export const useSetActiveChannelId = makeDispatcher(channel.setActiveChannelId);
export const useSetViewType = makeDispatcher(channel.setViewType);

export const useFolderSort = makeReader(({ channel }) => channel.folderSort);
export const useSetFolderSort = makeDispatcher(channel.setFolderSort);

/** The members of a workspace see its folders without being asked for one by one. */
export const useFetchFolderUsers = makePerformer(({ dispatch, getState }, folderId: string) => {
  // The active team decides here, whatever team the folder is of; useFetchMissingFolderUsers goes
  // by the folder's own team instead.
  if (!getActiveTeamOrMock(getState()).isWorkspace) dispatch(channel.sagaListFolderUsers(folderId));
});

const useFetchMissingFolderUsers = makePerformer(({ dispatch, getState }, folderId: string) => {
  const folder = getChannel(getState(), folderId);
  // Only a missing list is fetched: an empty array is truthy and counts as already there.
  if (folder && !folder.users && !isWorkspaceTeam(folder.teamId)) {
    dispatch(channel.sagaListFolderUsers(folderId));
  }
});

export function useFolderUsersUpdater(folderId: string): () => void {
  const fetchUsers = useFetchMissingFolderUsers();
  // fetchUsers stays the same while the store does, so this callback changes only with folderId
  // and can be a dependency of an effect.
  return useCallback(() => fetchUsers(folderId), [fetchUsers, folderId]);
}
