/*
 * Reads and changes the authorizations that the service holds for outside drives, all through the
 * request frame passed in. The token and list calls rename the service's fields for callers, while
 * the consent page's answer goes on as it came. The two ways to unlink a drive share one address
 * and differ in how the request is sent. Nothing is kept here between calls.
 */
import type { RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';

export interface AppOAuthToken {
  userId: string;
  app: string;
  token: { accessToken: string; expiry: string | number; perm: string };
}

interface AppOAuthTokenData {
  user_id: string;
  app: string;
  token: { access_token: string; expiry: string | number; perm: string };
}

/** The cloud drives whose authorizations the service keeps for the user, each under its name. */
export const connectedAppOperations = (api: RequestFrame) => ({
  getAppOAuthToken: async (app: string): Promise<AppOAuthToken | { token?: undefined }> => {
    const answer = await api.json<AppOAuthTokenData | { token?: undefined }>({
      path: path`/oauth/app/${app}`,
      needs: [app],
    });
    // Without a token there is nothing to rename, so the answer passes through and callers tell
    // the two cases apart by `token`.
    if (!answer.token) return answer;
    const { access_token: accessToken, expiry, perm } = answer.token;
    // `expiry` stays a string or a number, as it arrived, so callers must cope with both.
    return { userId: answer.user_id, app: answer.app, token: { accessToken, expiry, perm } };
  },

  /** `redirect` leads to the page on which the drive asks the user for consent. */
  getAppOAuthPageUrl: (provider: string, app?: string) =>
    api.json<{ redirect?: string }>({
      path: path`/oauth/app-r/${provider}`,
      query: { post_message: '1', app },
      needs: [provider],
    }),

  // Waits for the reply and drops it: callers learn of success or of a rejection, nothing more.
  unlinkAppOAuth: async (app: string): Promise<void> => {
    await api.request({ path: path`/oauth/app-disconnect/${app}`, needs: [app] });
  },

  listConnectedApps: async () => {
    const apps = await api.json<{ app: string; email: string; default: boolean }[]>({
      path: '/oauth/app/all',
    });
    return apps.map((app) => ({ name: app.app, email: app.email, isDefault: app.default }));
  },

  // Takes an entry of `listConnectedApps` as it stands, since `name` there is the service's `app`.
  disconnectApp: ({ name }: { name: string }) =>
    api.delete({ path: path`/oauth/app-disconnect/${name}`, needs: [name] }),

  updateDefaultNetDrive: (app: string) =>
    api.request({ method: 'PUT', path: path`/oauth/app-default/${app}`, needs: [app] }),
});
