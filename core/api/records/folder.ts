/*
 * Turns folders as the service writes them into the `ChannelInfo` of the model. `mapFolderList`
 * hands the same state and team to `mapFolder` for each entry, and whether a team is known there
 * decides the type and the permission.
 */
import { SortTypes } from '../../model/boards/sort-types';
import { Sources } from '../../model/boards/sources';
import {
  type ChannelInfo,
  ChannelPermissions,
  type FolderShareTypes,
} from '../../model/channels/channel-info';
import { ViewTypes } from '../../model/interface-options';
import type { ApiState } from '../request/request-frame';
import type { DateData } from './user';

export interface FolderData {
  folder_id: string;
  folder_name: string;
  creator_id?: string;
  /** Only folders of a team have one. */
  team_id?: string;
  created_at?: DateData;
  last_edit_at?: DateData;
  favorite?: boolean;
  share_type?: FolderShareTypes;
  shared_perm?: ChannelPermissions;
}

/** The team that the folder was asked for in wins over its own. */
export function mapFolder(
  folder: FolderData,
  { userId = '' }: ApiState,
  listedTeamId?: string,
): ChannelInfo {
  // What depends on a team goes by this value. A record without `team_id` that was listed for a
  // team becomes a 'team_folder' with NONE, while a folder with no team from either side is a
  // 'folder' with WRITE.
  const teamId = listedTeamId || folder.team_id;
  return {
    channelId: folder.folder_id,
    name: folder.folder_name,
    isCreator: folder.creator_id === userId,
    creatorId: folder.creator_id,
    teamId,
    type: teamId ? 'team_folder' : 'folder',
    visible: true,
    permission: teamId ? ChannelPermissions.NONE : ChannelPermissions.WRITE,
    isStarred: folder.favorite,
    lastEditAt: lastEditOf(folder),
    sort: SortTypes.LASTMODIFIED,
    viewType: ViewTypes.GRID,
    source: Sources.PLIM,
    shareType: folder.share_type,
    sharePermission: folder.shared_perm,
  };
}

/** An empty list may come as null, or not at all. */
export interface FolderListData {
  folders?: FolderData[] | null;
}

export const mapFolderList = ({ folders }: FolderListData, state: ApiState, teamId?: string) => ({
  folders: (folders ?? []).map((folder) => mapFolder(folder, state, teamId)),
});

/**
 * An edit counts only if it is later than the creation: created on 5 May and edited on 3 May gives
 * 5 May. Without a creation time the edit is compared with the start of 1970. Without an edit the
 * creation time is the result, which may be undefined. The value is returned as the service wrote
 * it, not as a Date.
 */
function lastEditOf({ created_at: created, last_edit_at: edited }: FolderData) {
  return edited && new Date(edited) > new Date(created ?? 0) ? edited : created;
}
