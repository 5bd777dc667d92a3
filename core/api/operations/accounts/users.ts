/*
 * Reads and changes accounts: profile, password, avatar, preferences, lookups and deletion. User
 * records pass through `mapUser` and preferences through one mapper for each direction, which
 * keeps the service's field names away from callers. Deletion takes two calls, first the request
 * and then `deleteAccount` with a token. `updateProfile` and `setupPwd` share an address and a
 * method, but the first writes a JSON body and the second the query.
 */
import type { UserPreference } from '../../../model/people/user-preference';
import {
  mapUserPreference,
  mapUserPreferenceToWire,
  type UserPreferenceData,
} from '../../records/preference';
import { mapUser, type UserData } from '../../records/user';
import type { UploadFile } from '../../request/body';
import { quickTimeout, type RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import type { TeamRef } from '../refs';

/**
 * Turns a missing or `null` list into an empty array, so callers can loop without a check.
 */
const mapUsers = ({ users }: { users?: UserData[] | null }) => ({
  users: (users ?? []).map(mapUser),
});

export const userOperations = (api: RequestFrame) => {
  // One function behind two names below, so a change here reaches both lookups.
  const usersByEmail = async ({ emails }: { emails: readonly string[] }) =>
    mapUsers(await api.json({ path: '/users/users', query: { emails }, needs: [emails] }));

  return {
    updateProfile: ({ displayName }: { displayName: string }) =>
      api.request({
        method: 'PUT',
        path: '/users/me',
        json: true,
        body: { display_name: displayName },
        needs: [displayName],
      }),

    /** An empty password takes the account's password away. */
    setupPwd: ({ pwd }: { pwd: string }) =>
      api.request({
        method: 'PUT',
        path: '/users/me',
        query: { new_password: pwd, disable_password: pwd ? '0' : '1' },
      }),

    /** The service mails a link that deletes the account for good. */
    requestDeleteAccount: () => api.request({ method: 'DELETE', path: '/users/profile' }),

    // The token is part of the address template, so the `path` tag writes it and not the `query`
    // field.
    deleteAccount: ({ token }: { token: string }) =>
      api.request({ method: 'POST', path: path`/users/delete-account?token=${token}` }),

    // `userId` is what sets this apart from `listUsers`: without it, the request would have the
    // same address and the same team in the query.
    getUser: async ({ userId, teamId }: { userId: string } & Partial<TeamRef>) =>
      mapUser(
        await api.json<UserData>({
          path: '/users',
          query: { user_id: userId, team_id: teamId },
          needs: [userId],
        }),
      ),

    listUsers: async ({ teamId }: Partial<TeamRef>) =>
      mapUsers(await api.json({ path: '/users', query: { team_id: teamId } })),

    getUsersByEmail: usersByEmail,
    queryUserByEmail: usersByEmail,

    uploadAvatarFile: async ({ blob }: { blob: UploadFile }) => {
      const answer = await api.json<{ avatar_url: string }>({
        method: 'POST',
        path: '/files/me/avatar',
        isSafeTwice: true,
        body: { file: blob },
        needs: [blob],
      });
      return { avatarUrl: answer.avatar_url };
    },

    setUserPreference: async (preference: UserPreference) => {
      const body = mapUserPreferenceToWire(preference);
      // Nothing to send means no request. The rejection carries a plain string and not an `Error`,
      // so handlers must not count on a `message`.
      if (!body) return Promise.reject('Preference is empty');
      return api.request({ method: 'PUT', path: '/users/preference', json: true, body });
    },

    getUserPreference: async () =>
      mapUserPreference(
        await api.json<UserPreferenceData>({
          path: '/users/preference',
          timeout: quickTimeout(),
        }),
      ),
  };
};
