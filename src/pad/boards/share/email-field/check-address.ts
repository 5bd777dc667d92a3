import { isSameEmail, isValidEmail, type UserProfile } from '#core';
import { T } from '../../../i18n';
import { showToast } from '../../../kit';

export type LoadTeamUsers = () => Promise<readonly UserProfile[]>;

/** The folders of a workspace are for its members alone; the user is told when one of these is none. */
export async function areTeamMembers(
  emails: readonly string[],
  loadTeamUsers: LoadTeamUsers,
): Promise<boolean> {
  let users: readonly UserProfile[];
  try {
    users = await loadTeamUsers();
  } catch {
    showToast(T('toast-network-request-failed'));
    return false;
  }
  const areMembers = emails.every((email) => users.some((user) => isSameEmail(user.email, email)));
  if (!areMembers) showToast(T('share-modal-only-team-user'));
  return areMembers;
}

/** Whether the text can be an address that is invited; if not, the user is told why. */
export function isAddress(text: string, isOnline: boolean): boolean {
  if (isOnline && isValidEmail(text)) return true;
  showToast(T(isOnline ? 'email-input-invalid' : 'toast-network-request-failed'));
  return false;
}

export interface InviteeRules {
  ownEmail: string;
  isFolderSharing: boolean;
  /** Given when only members of the team can be invited. */
  loadTeamUsers?: LoadTeamUsers;
}

/** Whether whoever has the address can be invited; if not, the user is told why. */
export async function checkInvitee(
  address: string,
  { ownEmail, isFolderSharing, loadTeamUsers }: InviteeRules,
): Promise<'accepted' | 'refused' | 'own'> {
  if (loadTeamUsers && !(await areTeamMembers([address], loadTeamUsers))) return 'refused';
  if (!isSameEmail(address, ownEmail)) return 'accepted';
  const isWorkspaceFolder = isFolderSharing && loadTeamUsers !== undefined;
  showToast(
    T(isWorkspaceFolder ? 'share-modal-share-folder-to-me' : 'share-modal-share-board-to-me'),
  );
  return 'own';
}
