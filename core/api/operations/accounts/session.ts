/*
 * Starts, picks up and ends sessions, and fetches the tokens that lead to them. `authenticate`,
 * `authUser` and `me` write the session and user ids into the shared request frame, and
 * `connectWebSocket` reads the session id from there, so a session has to be started before the
 * socket. The guest, device and `siweVerify` calls return what they got and leave that state
 * alone. `logout` clears the session id again.
 */
import { Analytics } from '../../../base/events/analytics';
import { type AuthResult, mockUser } from '../../../model/people/user-profile';
import { mapUser, type UserData } from '../../records/user';
import { quickTimeout, type RequestFrame } from '../../request/request-frame';
import { buildUrl } from '../../request/url';

interface AccessTokenData {
  access_token: string;
}

interface SessionData extends AccessTokenData {
  session_key: string;
  csrf_token?: string;
  user_token?: string;
  user?: UserData;
}

export const sessionOperations = (api: RequestFrame) => {
  // Common end of `authenticate` and `authUser`: the frame knows the session before the caller
  // gets the result.
  function startSession(session: SessionData): AuthResult {
    // An answer without a user gets a copy of `mockUser`, so that setting a field on the result
    // does not change the shared object. The id of that copy then becomes the frame's `userId`.
    const user = session.user ? mapUser(session.user) : { ...mockUser };
    api.setState({ sessionId: session.session_key, userId: user.userId });
    // Set only when present, so that an answer without a token does not write `undefined` into the
    // frame.
    if (session.csrf_token) api.setState({ csrfToken: session.csrf_token });
    return { accessToken: session.access_token, sessionKey: session.session_key, user };
  }

  return {
    authenticate: async (credential: Record<string, string>): Promise<AuthResult> => {
      const session = await api.json<SessionData>({
        method: 'POST',
        path: '/auth',
        body: credential,
        timeout: quickTimeout(),
      });
      return { ...startSession(session), userToken: session.user_token };
    },

    authUser: async ({ accessToken }: { accessToken: string }) =>
      startSession(
        await api.json<SessionData>({
          method: 'POST',
          path: '/auth/sessions',
          query: { access_token: accessToken },
          timeout: quickTimeout(),
          isSafeTwice: true,
        }),
      ),

    me: async (): Promise<AuthResult> => {
      const { user: data, session_key: sessionKey } = await api.json<{
        user: UserData;
        session_key: string;
      }>({ path: '/users/me' });
      const user = mapUser(data);
      api.setState({ sessionId: sessionKey, userId: user.userId });
      return { accessToken: '', sessionKey, user };
    },

    createGuest: async () => {
      const guest = await api.json<AccessTokenData>({
        method: 'POST',
        path: '/auth/web/guests',
        timeout: quickTimeout(),
      });
      return { accessToken: guest.access_token };
    },

    // Asks `/auth` for a guest by `auth_type`, while `createGuest` has an address of its own; both
    // yield a token and start no session in the frame.
    requireGuestAccessToken: async () => {
      const guest = await api.json<AccessTokenData>({
        method: 'POST',
        path: '/auth',
        query: { auth_type: 'guest' },
      });
      return { accessToken: guest.access_token };
    },

    registerIpadUser: async (device: { device_uuid: string; apple_token: string }) => {
      const user = await api.json<{ device_token: string; device_id: string }>({
        method: 'POST',
        path: '/auth/mobile/ipad/users',
        json: true,
        body: device,
        timeout: 10_000,
        isSafeTwice: true,
      });
      return { deviceToken: user.device_token, deviceID: user.device_id };
    },

    siweVerify: async ({ message, signature }: { message: string; signature: string }) => {
      const session = await api.json<AccessTokenData>({
        method: 'POST',
        path: '/auth/siwe/verify',
        json: true,
        body: { message, signature },
        timeout: 30_000,
      });
      return { accessToken: session.access_token };
    },

    requestLogin: () => {
      // Counted before the request goes out, so attempts that fail are counted too.
      Analytics.track('login');
      return api.json<Record<string, unknown>>({ path: '/auth' });
    },

    logout: () => {
      Analytics.track('logout');
      // The request is started before the id is cleared, so that the call begins with the session
      // still in the frame. Clearing does not wait for the reply: if the DELETE fails, the id is
      // gone here all the same, and the caller learns of the failure from `reply`.
      const reply = api.request({ method: 'DELETE', path: '/auth' });
      api.sessionId = '';
      return reply;
    },

    /** The socket is handed over while it still opens. */
    connectWebSocket: async (
      teamId: string,
      deviceName?: string,
      guestId?: string,
      canvasVersion?: string,
    ) => {
      // The session id is the one of this moment; after a new sign-in, another socket has to be
      // made.
      const query = {
        team_id: teamId,
        session_id: api.sessionId,
        device_name: deviceName,
        guest_id: guestId,
        accept_gzip: '1',
        canvas_version: canvasVersion,
      };
      // In an `async` function, an address that the constructor refuses becomes a rejection. A
      // connection that fails later shows only in the socket's own events.
      return new WebSocket(buildUrl(api._config.wsBaseUrl, '/connect', query), ['chat']);
    },
  };
};
