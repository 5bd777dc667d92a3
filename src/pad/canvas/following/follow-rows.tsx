import type { GuestAvatarInfo } from './guest-avatars';

export interface FollowDropdownRowProps {
  guestAvatar: GuestAvatarInfo;
  actionType?: 'default' | 'following' | 'joined' | 'presentation' | 'none';
  actionStyle?: 'default' | 'text';
  hideAvatar?: boolean;
  hideName?: boolean;
  hidePermission?: boolean;
  hidePage?: boolean;
  /** Closes the menu around the row. */
  onRequestColse?: () => void;
}

/** A guest in a menu, with what can be done about following them. */
export function FollowDropdownRow(_: FollowDropdownRowProps): null {
  return null;
}

export interface FollowDropdownHeaderProps {
  title?: string;
  guestAvatar?: GuestAvatarInfo;
}

/** The first row of a menu of guests. */
export function FollowDropdownHeader(_: FollowDropdownHeaderProps): null {
  return null;
}
