/*
 * Turns the service's records of people into those of the model: a user's own profile, the members
 * of a folder and the members of a board. Each has its own record type, since the service names
 * and fills the fields differently. The mappers are independent of each other and keep no state.
 */
import type { BoardMember, BoardPermissions } from '../../model/boards/sharing';
import type { ChannelPermissions, FolderMember } from '../../model/channels/channel-info';
import { UserPlans, type UserProfile, UserTypes } from '../../model/people/user-profile';

/** A date as text or as milliseconds. */
export type DateData = string | number;

export interface UserData {
  user_id: string;
  avatar_url: string;
  display_name: string;
  email: string;
  user_type: UserTypes;
  plan?: UserPlans;
  created_at?: DateData;
  allow_limit_share_by_domain?: boolean;
  limit_share_by_domain_display?: string;
}

/**
 * The name must be there, as it is trimmed without a check. A creation date that is absent, empty
 * or 0 becomes null, so that no invalid date or 1970 turns up; otherwise `Date` reads text and
 * milliseconds alike.
 */
export const mapUser = (user: UserData): UserProfile => ({
  userId: user.user_id,
  avatarUrl: user.avatar_url,
  displayName: user.display_name.trim(),
  email: user.email,
  userType: user.user_type,
  plan: user.plan || UserPlans.FREE,
  createdAt: user.created_at ? new Date(user.created_at) : null,
  allowLimitShareByDomain: user.allow_limit_share_by_domain,
  limitShareByDomainDisplay: user.limit_share_by_domain_display,
});

/** The service names the permission of a folder's member `perm`, that of a board's `permission`. */
export interface FolderMemberData {
  user_id: string;
  avatar_url: string;
  display_name: string;
  is_creator: boolean;
  perm: ChannelPermissions;
}

/**
 * The record says nothing of the user's type, so each member counts as a normal user.
 */
export const mapFolderMember = (user: FolderMemberData): FolderMember => ({
  userId: user.user_id,
  avatarUrl: user.avatar_url,
  displayName: user.display_name.trim(),
  isCreator: user.is_creator,
  userType: UserTypes.NORMAL,
  permission: user.perm,
});

export interface BoardMemberData {
  user_id: string;
  permission: BoardPermissions;
  is_creator: boolean;
  avatar_url: string;
  display_name: string;
  email: string;
}

export const mapBoardMember = (user: BoardMemberData): BoardMember => ({
  userId: user.user_id,
  permission: user.permission,
  isCreator: user.is_creator,
  avatarUrl: user.avatar_url,
  displayName: user.display_name,
  email: user.email,
});
