import type * as pb from '#protocol';
import { DeviceTypes, type UserProfile } from '../people/user-profile';
import { Avatar } from './avatar';
import { getAvatarColor, getInitials } from './avatar-look';
import { toUserType } from './user-type';

/** The service's boards run a browser of their own, known by these versions. */
const boardBrowser = /chrome\/(104|92)/;

function getDeviceType(userAgent: string): DeviceTypes {
  const agent = userAgent.toLowerCase();
  if (agent.includes('cros') && boardBrowser.test(agent)) return DeviceTypes.PLIM;
  if (agent.includes('plim/mobile') || agent.includes('plim/miniapp')) return DeviceTypes.MOBILE;
  return agent.includes('plim/pad') ? DeviceTypes.PAD : DeviceTypes.WEB;
}

type Person = Pick<Avatar, 'userId' | 'avatarUrl' | 'displayName'>;

const identity = ({ userId, avatarUrl, displayName }: Person): Partial<Avatar> => ({
  userId,
  avatarUrl,
  displayName,
  initials: getInitials(displayName),
  color: getAvatarColor(userId),
});

/** A person who is connected now. */
export function createAvatar(guest: pb.Guest): Avatar {
  return new Avatar({
    ...identity({
      userId: guest.getUserId(),
      avatarUrl: guest.getAvatarUrl(),
      displayName: guest.getDisplayName(),
    }),
    guestId: guest.getGuestId(),
    deviceType: getDeviceType(guest.getUserAgent()),
    boardId: guest.getBoardId(),
    userType: toUserType(guest.getUserType()),
  });
}

type StoredUser = Pick<UserProfile, 'userId' | 'avatarUrl'> &
  Partial<Pick<UserProfile, 'displayName' | 'userType'>>;

/** A person known from a stored record, whether connected or not. */
export function createOfflineAvatarFromUser(user: StoredUser): Avatar {
  const { userId, avatarUrl, displayName = '', userType } = user;
  return new Avatar({
    ...identity({ userId, avatarUrl, displayName }),
    status: 'offline',
    ...(userType && { userType }),
  });
}

/** Somebody whom the service did not describe. */
export const MakeAvatar = (): Avatar => new Avatar({ displayName: 'unknown' });

/** The creator of a thread, comment or sticker. */
export function createUserFromCreatorInfo(user: pb.UserDataWithoutEmail | undefined): Avatar {
  if (!user) return MakeAvatar();
  return new Avatar(
    identity({
      userId: user.getUserId(),
      avatarUrl: user.getAvatarUrl(),
      displayName: user.getDisplayName(),
    }),
  );
}
