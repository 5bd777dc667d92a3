export { Avatar, type AvatarStatus } from './avatar';
export { getAvatarColor, getInitials } from './avatar-look';
export {
  createAvatar,
  createOfflineAvatarFromUser,
  createUserFromCreatorInfo,
  MakeAvatar,
} from './create-avatar';
export { guestsByBoardId, guestsByUser, isDeviceGuest, type UserGuests } from './guest-groups';
export { compareByDisplayName, GuestManager, guestManager } from './guest-manager';
