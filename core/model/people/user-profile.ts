export const UserTypes = {
  NORMAL: 'normal',
  DEVICE: 'device',
  GUEST: 'guest',
  MOBILE: 'mobile',
  OFFLINE: 'offline',
} as const;
export type UserTypes = (typeof UserTypes)[keyof typeof UserTypes];

export const UserPlans = { FREE: 'free', BUSINESS: 'business' } as const;
export type UserPlans = (typeof UserPlans)[keyof typeof UserPlans];

/** What a participant uses; "plim" is the service's own board device. */
export const DeviceTypes = { PLIM: 'plim', WEB: 'web', MOBILE: 'mobile', PAD: 'pad' } as const;
export type DeviceTypes = (typeof DeviceTypes)[keyof typeof DeviceTypes];

export const AuthTypes = { challenge: 'challenge', board_app: 'board_app' } as const;
export type AuthTypes = (typeof AuthTypes)[keyof typeof AuthTypes];

export interface UserProfile {
  userId: string;
  displayName: string;
  email: string;
  avatarUrl: string;
  userType: UserTypes;
  plan?: UserPlans;
  createdAt?: Date | null;
  /** Whether the user may share boards with one domain only, and that domain. */
  allowLimitShareByDomain?: boolean;
  limitShareByDomainDisplay?: string;
}

/** What a successful sign-in yields. */
export interface AuthResult {
  accessToken: string;
  sessionKey: string;
  user: UserProfile;
  userToken?: string;
}

/** Stands for nobody in particular. */
export const mockUser: Readonly<Required<UserProfile>> = Object.freeze<Required<UserProfile>>({
  userId: '',
  avatarUrl: '',
  displayName: '',
  email: '',
  userType: UserTypes.NORMAL,
  plan: UserPlans.FREE,
  createdAt: new Date(0),
  allowLimitShareByDomain: false,
  limitShareByDomainDisplay: '',
});
