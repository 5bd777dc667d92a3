import type * as pb from '#protocol';
import { auth } from '../../store/actions/auth';
import type { GuestSocketProps } from './guest-socket-props';

/** Users may have changed their name or picture on another device. */
export function takeOwnProfile({ dispatch, userId }: GuestSocketProps, guest: pb.Guest): void {
  const displayName = guest.getDisplayName();
  if (!displayName || guest.getUserId() !== userId) return;
  dispatch(auth.updateUserProfile({ displayName, avatarUrl: guest.getAvatarUrl() }));
}
