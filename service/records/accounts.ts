import type { Grant } from './drives';

export const UserType = {
  /** Signed in with an account. */
  NORMAL: 'normal',
  /** A tablet that was only registered as a device. */
  MOBILE: 'mobile',
} as const;
export type UserType = (typeof UserType)[keyof typeof UserType];

export interface CreateOption {
  readonly option: string;
  readonly restrictedType: string;
  readonly fixedType: string;
  readonly templateId: string;
  usedAt: number;
}

export interface User {
  readonly id: string;
  email: string;
  displayName: string;
  readonly type: UserType;
  readonly plan: string;
  readonly createdAt: number;
  /** An uploaded picture; without one the user's initials are drawn. */
  avatar: { readonly type: string; readonly bytes: Uint8Array } | undefined;
  /** Counts changes of the picture or the initials, so that its address changes with it. */
  avatarVersion: number;
  readonly preference: Map<string, unknown>;
  createOptions: CreateOption[];
  readonly drives: Map<string, Grant>;
}

/** Stands for a sign-in that the client stores and exchanges for a session at each start. */
export interface AccessToken {
  readonly value: string;
  readonly userId: string;
  readonly expiresAt: number;
  /** Of the tablet that is to bring along what was made on it without an account. */
  readonly deviceToken: string;
}

export interface Session {
  /** The cookie's value. */
  readonly id: string;
  /** Opens the live socket, which carries no cookie on a device. */
  readonly key: string;
  readonly csrfToken: string;
  readonly userId: string;
  /** Of the last request; the live socket can send none of its own. */
  userAgent: string;
  expiresAt: number;
}

export interface Device {
  readonly uuid: string;
  readonly id: string;
  readonly userId: string;
}

/** An e-mail sign-in that waits until the reader of the mail agrees. */
export interface PendingEmail {
  readonly email: string;
  /** Known to the client that asked. */
  readonly checkCode: string;
  /** Known only to the reader of the mail. */
  readonly mailSecret: string;
  /** Empty unless a tablet asked that was used without an account. */
  readonly deviceToken: string;
  readonly expiresAt: number;
  /** Whoever has agreed. */
  user: User | undefined;
  accessToken: string | undefined;
}

/** A device that waits for a phone to approve its sign-in. */
export interface PendingDevice {
  readonly requestId: string;
  readonly expiresAt: number;
  accessToken: string | undefined;
}
