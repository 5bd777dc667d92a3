/*
 * Turns the signed-in state into values for components: the user with flags derived from its type,
 * the avatar, the token, the connected apps and the board source. The user comes through
 * getUserOrMock in both places that need it, so the account data and the avatar describe the same
 * person.
 */
import { memoizeLast } from '../base/memoize-last';
import { isPlimSource } from '../model/boards/sources';
import { createOfflineAvatarFromUser } from '../model/guests/create-avatar';
import { type UserProfile, UserTypes } from '../model/people/user-profile';
import { getUserOrMock } from '../store/selectors';
import { makeReader } from './make-accessor';

export const useAuthState = makeReader((state) => {
  const user = getUserOrMock(state);
  const { userType } = user;
  return {
    userType,
    userId: user.userId,
    authState: state.auth.asyncState,
    userName: user.displayName,
    email: user.email,
    user,
    isLoggedIn: userType === UserTypes.NORMAL,
    isOfflineUser: userType === UserTypes.OFFLINE,
  };
});

/**
 * Takes the user alone, not the whole state, so that changes elsewhere in the state are no new
 * input to the memo.
 */
const avatarOf = memoizeLast((user: UserProfile) => ({
  avatar: createOfflineAvatarFromUser(user),
}));
export const useAuthUserAvatar = makeReader((state) => avatarOf(getUserOrMock(state)));

export const useAccessToken = makeReader(({ auth }) => auth.accessToken);
export const useConnectedApps = makeReader(({ auth }) => ({ connectedApps: auth.connectedApps }));

/** Whose folders and boards are on the screen: the service's, the device's or a drive's. */
export const useActiveSource = makeReader(({ source }) => source.source);
export const useIsPlimSource = makeReader(({ source }) => isPlimSource(source.source));
