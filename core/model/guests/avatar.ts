import { DeviceTypes, UserTypes } from '../people/user-profile';

export type AvatarStatus = 'online' | 'offline';

/** What the interface shows for a person. */
export class Avatar {
  userId = '';
  /** The connection that the person is seen through; empty when made from a stored record. */
  guestId = '';
  avatarUrl = '';
  displayName = '';
  initials = '';
  status: AvatarStatus = 'online';
  deviceType: DeviceTypes = DeviceTypes.PLIM;
  color = '';
  /** Marks the kind of device of a user who is on the same board more than once. */
  platformIconVisible = false;
  boardId = '';
  userType: UserTypes = UserTypes.NORMAL;

  constructor(fields: Partial<Avatar> = {}) {
    Object.assign(this, fields);
  }
}
