/*
 * Signs a user in by email in steps that a check code ties together. `requestLoginWithEmail`
 * yields that code, `checkEmailLoginStatus` asks with it whether the address has been validated,
 * and `emailLogin` or `register` sends it along with a register code. No step picks a register
 * code out of an answer, so the caller has to bring it. No state is kept here either: the caller
 * carries the codes from one call to the next.
 */
import type { RequestFrame } from '../../request/request-frame';

interface EmailSignIn {
  email: string;
  guestUserId?: string;
  app?: string;
  /** The device and its user, whose boards may go over to the account. */
  deviceId?: string;
  deviceToken?: string;
  deviceUserId?: string;
  migrateBoardId?: string;
}

interface RegisterCodes {
  checkCode: string;
  registerCode: string;
}

export const emailSignInOperations = (api: RequestFrame) => ({
  requestLoginWithEmail: async (signIn: EmailSignIn) => {
    const answer = await api.json<{
      check_code: string;
      email_status: 'normal' | 'sso' | 'idle';
      sso_url?: string;
    }>({
      method: 'POST',
      path: '/users/registration',
      json: true,
      body: {
        email: signIn.email,
        device_id: signIn.deviceId,
        device_token: signIn.deviceToken,
        app: signIn.app,
        device_user_id: signIn.deviceUserId,
        guest_user_id: signIn.guestUserId,
        board_id: signIn.migrateBoardId,
      },
      needs: [signIn.email],
    });
    // `ssoUrl` is not tied to any of the three states by its type, so check it before use even
    // when the status is `sso`.
    return { checkCode: answer.check_code, status: answer.email_status, ssoUrl: answer.sso_url };
  },

  checkEmailLoginStatus: async ({ checkCode }: { checkCode: string }) => {
    const answer = await api.json<{ validated: boolean; access_token?: string }>({
      method: 'POST',
      path: '/users/registration/check',
      json: true,
      body: { check_code: checkCode },
      needs: [checkCode],
    });
    // The token may be absent even when `validated` is true, so it needs a check of its own.
    return { validated: answer.validated, accessToken: answer.access_token };
  },

  emailLogin: ({ checkCode, registerCode }: RegisterCodes) =>
    api.request({
      method: 'POST',
      path: '/users/registration/login',
      json: true,
      body: { check_code: checkCode, register_code: registerCode },
      needs: [checkCode, registerCode],
    }),

  // Sends the same pair of codes as `emailLogin`, and the name nested under `user_info`.
  register: ({ userName, checkCode, registerCode }: RegisterCodes & { userName: string }) =>
    api.request({
      method: 'POST',
      path: '/users/registration/register',
      json: true,
      body: {
        check_code: checkCode,
        register_code: registerCode,
        user_info: { display_name: userName },
      },
      needs: [userName, checkCode, registerCode],
    }),

  // Rests on the id of an impersonation request instead of the two email codes.
  registerImpersonate: ({ displayName, requestId }: { displayName: string; requestId: string }) =>
    api.request({
      method: 'POST',
      path: '/users/registration/im-register',
      json: true,
      body: { im_request_id: requestId, user_info: { display_name: displayName } },
      needs: [displayName, requestId],
    }),
});
