/*
 * Trades a code from WeChat or Apple for an access token. The methods pick a provider name and
 * gather the fields, and `exchange` puts the name into the address and the fields into the query,
 * then renames the token. The ticket and the mini program calls go to the frame directly, as their
 * answers have another shape.
 */
import type { RequestFrame } from '../../request/request-frame';
import type { Fields } from '../../request/url';

interface ProviderCode {
  code: string;
}

interface AppleCode extends ProviderCode {
  name?: string;
}

interface AppDevice {
  app?: string;
  deviceId?: string;
  deviceToken?: string;
}

/**
 * Builds all three keys even when a value is missing; such a key then holds `undefined`.
 */
const deviceFields = ({ deviceId, deviceToken, app }: AppDevice) => ({
  device_id: deviceId,
  device_token: deviceToken,
  app,
});

/** What a sign-in provider gave the device is exchanged for an access token of the service. */
export const providerSignInOperations = (api: RequestFrame) => {
  // The name enters the address through a plain template, without the `path` tag, so pass fixed
  // names such as those below.
  async function exchange(provider: string, query: Fields & ProviderCode) {
    const token = await api.json<{ access_token: string }>({
      path: `/oauth/token/${provider}`,
      query,
      needs: [query.code],
    });
    return { accessToken: token.access_token };
  }

  return {
    requestTokenByWeChatCode: ({ code, ...device }: ProviderCode & AppDevice) =>
      exchange('wechat-mobile', { code, ...deviceFields(device) }),

    requestPadTokenByAppleCode: ({ code, name, ...device }: AppleCode & AppDevice) =>
      exchange('apple-ipad', { code, name, ...deviceFields(device) }),

    // `v2` does no more than choose the name: true leads to `/oauth/token/apple-iphoneV2`, false
    // or nothing to `/oauth/token/apple-iphone`.
    requestIphoneTokenByAppleCode: ({ code, name, v2 }: AppleCode & { v2?: boolean }) =>
      exchange(v2 ? 'apple-iphoneV2' : 'apple-iphone', { code, name }),

    requestIphoneV3TokenByAppleCode: ({ code, name }: AppleCode) =>
      exchange('apple-iphoneV3', { code, name }),

    requestWeChatTicket: async () => {
      const answer = await api.json<{ ticket: string; expires_at: string | number }>({
        path: '/oauth/ticket/wechat-mobile',
      });
      return { ticket: answer.ticket, expire: answer.expires_at };
    },

    /** The service wants a form on a GET, which `fetch` refuses: the call rejects before it is sent. */
    loginFromWechatMini: ({ code, data }: ProviderCode & { data: string }) =>
      api.json<Record<string, unknown>>({
        path: '/oauth/token/wechat-mini',
        query: { code },
        body: { data },
        needs: [code, data],
      }),
  };
};
