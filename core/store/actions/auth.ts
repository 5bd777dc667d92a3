import type { UploadFile } from '../../api/request/body';
import type { AuthResult, UserProfile } from '../../model/people/user-profile';
import { action } from './action';
import type { ActionCallback } from './callback';

/** A cloud drive that the account may use; its name is the source of the drive's boards. */
export interface ConnectedApp {
  name: string;
  email: string;
  isDefault: boolean;
}

export const auth = {
  setAuthIdle: () => action('SET_AUTH_IDLE'),
  setAuthPending: () => action('SET_AUTH_PENDING'),
  setAuthFailed: () => action('SET_AUTH_FAILED'),
  setAuthDone: (result: AuthResult) => action('SET_AUTH_DONE', { result }),
  setKeepLogin: (keepLogin: boolean) => action('SET_KEEP_LOGIN', { keepLogin }),
  setHaveRetried: (haveRetried: boolean) => action('SET_HAVE_RETRIED', { haveRetried }),
  setConnectedApps: (connectedApps: ConnectedApp[]) =>
    action('SET_CONNECTED_APPS', { connectedApps }),
  /** What the sign-in view keeps between sending the e-mail and its confirmation. */
  setEmailLoginPending: (pending?: unknown) => action('SET_EMAIL_PENDING', { pending }),
  updateUserProfile: (userFields: Partial<UserProfile>) =>
    action('UPDATE_USER_PROFILE', { userFields }),
  setAccessToken: (accessToken: string) => action('SET_ACCESS_TOKEN', { accessToken }),

  sagaRenameUser: (name: string, callback?: ActionCallback) =>
    action('SAGA_RENAME_USER', { name, callback }),
  sagaUploadAvatarFile: (blob: UploadFile, callback?: ActionCallback<{ avatarUrl: string }>) =>
    action('SAGA_UPLOAD_AVATAR_FILE', { blob, callback }),
};
