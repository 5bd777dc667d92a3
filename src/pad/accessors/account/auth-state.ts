import { makeReader, type UserProfile, UserTypes } from '#core';
import { T } from '../../i18n';

const nobody: Partial<UserProfile> = {};

/** The signed-in user as the tablet's views want them: with a name to show, and nobody for none. */
export const useAuthState = makeReader(({ auth }) => {
  const user = auth.result?.user ?? nobody;
  const { userType, userId = '', displayName, email = '' } = user;
  return {
    userType,
    userId,
    authState: auth.asyncState,
    userName: displayName || T('default-name'),
    email,
    user,
    connectedApps: auth.connectedApps,
    isLoggedIn: userType === UserTypes.NORMAL,
    /** The device works without an account. */
    isMobileLoggedIn: userType === UserTypes.MOBILE,
  };
});

export const useAuthResult = makeReader(({ auth: { result } }) => ({ result }));
