import { signedInUser } from '#common/session/signed-in-user';
import { makeReader, UserTypes } from '#core';
import { T } from '../../i18n';

/** The signed-in user as the tablet's views want them: with a name to show, and nobody for none. */
export const useAuthState = makeReader(({ auth }) => {
  const user = signedInUser(auth);
  return {
    ...user,
    userName: user.userName || T('default-name'),
    /** The device works without an account. */
    isMobileLoggedIn: user.userType === UserTypes.MOBILE,
  };
});

export const useAuthResult = makeReader(({ auth: { result } }) => ({ result }));
