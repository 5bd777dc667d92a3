/*
 * Holds the calls about the app and its surroundings: version checks, tokens for voice, the answer
 * to a cast, and feedback. Each operation sends a single request and keeps nothing afterwards.
 * Some pick or rename fields of the reply, while `getDolbyToken` passes its JSON on as it is.
 */
import type { UploadFile } from '../request/body';
import type { RequestFrame } from '../request/request-frame';
import { path } from '../request/url';

/** Versions, voice, cast and feedback. */
export const serviceOperations = (api: RequestFrame) => ({
  /** The version given when there is no newer one. */
  getLatestVersion: async ({ version, sn }: { version: string; sn: string }) => {
    // The raw reply is needed, since its status decides whether there is a body to read.
    const reply = await api._fetch({
      path: '/r/system-update',
      query: { version, sn, product: 'Q47K308', country: 'US', lang: 'en-us', no_redirect: '1' },
      needs: [version, sn],
    });
    // Status 204 means no content, and parsing the empty body as JSON would reject, so this check
    // comes first. Asked with version '1.2.0', the caller then gets '1.2.0' back and can tell by
    // comparing that nothing newer exists.
    if (reply.status === 204) return { OtaPackageVersion: version };
    const { OtaPackageVersion }: { OtaPackageVersion: string } = await reply.json();
    return { OtaPackageVersion };
  },

  getMobileVersionConfig: async ({ platform }: { platform: string }) => {
    const versions = await api.json<{ min_version: string; cur_version: string }>({
      path: '/r/app/canvas/config',
      query: { platform },
      needs: [platform],
    });
    return { minVersion: versions.min_version, curVersion: versions.cur_version };
  },

  getDolbyToken: () => api.json<Record<string, unknown>>({ path: '/voice/dolby_token' }),

  // Takes the bare id and not an object with named fields, as the neighbouring operations do.
  getAgoraToken: async (boardId: string) => {
    const channel = await api.json<{ token: string; channel_id: string }>({
      method: 'POST',
      path: path`/huddle/voice/meetings/board/${boardId}`,
      needs: [boardId],
    });
    return { token: channel.token, channelId: channel.channel_id };
  },

  // `code` goes in the query, whereas `sdp` and `ice` travel in the body.
  answerCast: ({ sdp, ice, code }: { sdp: string; ice: string; code: string }) =>
    api.request({
      method: 'POST',
      path: '/cast/answer_cast',
      query: { code },
      body: { sdp, ice },
      needs: [sdp, ice, code],
    }),

  sendFeedback: (feedback: { sender: string; body: string; blob?: UploadFile; log?: string }) =>
    api.request({
      method: 'POST',
      path: '/feedback/send_email',
      query: { sender: feedback.sender },
      body: { body: feedback.body, file: feedback.blob, log: feedback.log },
      needs: [feedback.sender, feedback.body],
    }),

  /** The logs were put at a temporary address before, which `tempId` names. */
  sendPadFeedback: ({ tempId, description }: { tempId: string; description: string }) =>
    api.request({
      method: 'POST',
      path: '/feedback/pad',
      query: { description, temp_id: tempId },
    }),
});
