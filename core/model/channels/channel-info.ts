import type { SortTypes } from '../boards/sort-types';
import type { BoardSource } from '../boards/sources';
import type { ViewTypes } from '../interface-options';
import type { UserTypes } from '../people/user-profile';

export const ChannelPermissions = { WRITE: 'write', READ: 'read', NONE: 'none' } as const;
export type ChannelPermissions = (typeof ChannelPermissions)[keyof typeof ChannelPermissions];

export const FolderShareTypes = {
  PRIVATE: 'private',
  TEAM_EDIT: 'team_edit',
  TEAM_VIEW: 'team_view',
} as const;
export type FolderShareTypes = (typeof FolderShareTypes)[keyof typeof FolderShareTypes];

export type ChannelType = 'smart_channel' | 'folder' | 'team_folder' | 'channel';

/** A list of boards: a folder, a channel of a team, or a smart channel. */
export interface ChannelInfo {
  channelId: string;
  name: string;
  type: ChannelType;
  visible?: boolean;
  sort?: SortTypes;
  viewType?: ViewTypes;
  /** How far down the user had scrolled the list, in points. */
  scrollOffset?: number;

  teamId?: string;
  source?: BoardSource;
  isCreator?: boolean;
  creatorId?: string;
  /** The creator's identifier on folders that the live session announced. */
  creator?: string;
  isStarred?: boolean;
  /** A date in the form in which its source gives it. */
  lastEditAt?: string | number;
  createdAt?: string | number;
  permission?: ChannelPermissions;
  shareType?: FolderShareTypes;
  /** Given to the user by an explicit share. */
  sharePermission?: ChannelPermissions;
  /** Absent until the folder's members were asked for. */
  users?: FolderMember[];
}

/** A person to whom a folder is shared. */
export interface FolderMember {
  userId: string;
  displayName: string;
  avatarUrl: string;
  email?: string;
  isCreator: boolean;
  userType: UserTypes;
  permission: ChannelPermissions;
}

/** Stands for a channel that is not in the list. */
export const mockChannel: Readonly<ChannelInfo> = Object.freeze<ChannelInfo>({
  channelId: '',
  name: '',
  type: 'channel',
});
