/**
 * Names the pages of the sign-in, the states of an address and the providers. Each object shares
 * its name with the union of its values, so one import serves as both.
 */
export const LoginContentTypes = {
  START: 'start',
  EMAIL_CHECK: 'email-check',
  SSO_PENDING: 'sso-pending',
  JOIN_WITH_CODE: 'join-with-code',
} as const;
export type LoginContentTypes = (typeof LoginContentTypes)[keyof typeof LoginContentTypes];

export const EmailStatuses = { IDLE: 'idle', NORMAL: 'normal', SSO: 'sso' } as const;
export type EmailStatuses = (typeof EmailStatuses)[keyof typeof EmailStatuses];

export const ThirdPartyTypes = {
  APPLE: 'apple',
  GOOGLE: 'google',
  MICROSOFT: 'microsoft',
  SLACK: 'slack',
  WECHAT: 'wechat',
} as const;
export type ThirdPartyTypes = (typeof ThirdPartyTypes)[keyof typeof ThirdPartyTypes];
