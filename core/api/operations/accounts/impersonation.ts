/*
 * Carries the calls by which a device gets to act for a user. `requestImpersonate` opens a request
 * and yields its id; the other side answers with that id, either together with a resolve key or,
 * in `loginBoardByRequestId`, with the id alone. `impersonateToken` stands apart from the ids and
 * works on an access token and a board.
 */
import type { RequestFrame } from '../../request/request-frame';

interface Resolution {
  requestId: string;
  resolveKey: string;
}

/** A board device asks to act for a user, who approves on a device of their own. */
export const impersonationOperations = (api: RequestFrame) => ({
  // Each field is optional and there is no `needs` list, so nothing here holds back a request that
  // lacks an email or a device.
  requestImpersonate: async (request: {
    email?: string;
    boardId?: string;
    deviceId?: string;
    deviceToken?: string;
  }) => {
    const answer = await api.json<{ request_id: string; known_email: boolean }>({
      method: 'PUT',
      path: '/impersonate',
      query: {
        email: request.email,
        board_id: request.boardId,
        device_id: request.deviceId,
        device_token: request.deviceToken,
      },
    });
    return { requestId: answer.request_id, knownEmail: answer.known_email };
  },

  resolveImpersonate: ({ requestId, resolveKey }: Resolution) =>
    api.request({
      method: 'POST',
      path: '/impersonate/resolve',
      body: { request_id: requestId, resolve_key: resolveKey },
    }),

  impersonateToken: async ({ token, boardId }: { token: string; boardId: string }) => {
    const answer = await api.json<{
      impersonated: boolean;
      board_id: string;
      is_creator: boolean;
    }>({
      method: 'POST',
      path: '/impersonate/token',
      query: { access_token: token, board_id: boardId },
      needs: [token, boardId],
    });
    // `boardId` is the one that the service answered with, not the argument repeated.
    return {
      impersonated: answer.impersonated,
      boardId: answer.board_id,
      isCreator: answer.is_creator,
    };
  },

  /** Lets the device that shows the request as a QR code act for the signed-in user. */
  loginBoardByRequestId: async ({ requestId }: { requestId: string }) => {
    // The same address as in `requestImpersonate`: PUT opens a request there, POST approves it
    // here.
    await api.request({
      method: 'POST',
      path: '/impersonate',
      query: { request_id: requestId },
      needs: [requestId],
      isSafeTwice: true,
    });
    // Reached only once the request has resolved; a failure rejects instead, so callers never see
    // `success` as false.
    return { success: true };
  },

  confirmDeviceEmail: ({ requestId, resolveKey }: Resolution) =>
    api.request({
      method: 'POST',
      path: '/dm/email/confirm',
      body: { request_id: requestId, resolve_key: resolveKey },
    }),
});
