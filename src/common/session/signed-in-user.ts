import { type AppState, type UserProfile, UserTypes } from '#core';

const nobody: Partial<UserProfile> = {};

/** The user in the words of the interfaces. Everything is there for nobody, too. */
export function signedInUser({ result, asyncState, connectedApps }: AppState['auth']) {
  const user = result?.user ?? nobody;
  const { userType, userId = '', displayName: userName = '', email = '' } = user;
  return {
    userType,
    userId,
    authState: asyncState,
    userName,
    email,
    user,
    connectedApps,
    isLoggedIn: userType === UserTypes.NORMAL,
  };
}
