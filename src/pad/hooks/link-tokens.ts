import { getServerConfig } from '#core';

/** The application that the service's web pages return to from a sign-in with WeChat. */
const WECHAT_APP_ID = 'wechat-pad';

/** A reader of links that begin so: it answers with one value of their query, or the empty text. */
const reader = (start: () => string, key: string) => (link: string) => {
  const at = link.indexOf(start());
  return at < 0 ? '' : (new URL(link.slice(at)).searchParams.get(key) ?? '');
};

const accessToken = reader(() => 'plim-pad://auth?access_token=', 'access_token');
const appToken = reader(() => 'plim-pad://app_oauth_done?token=', 'token');
const weChatCode = reader(() => `${getServerConfig().domain}${WECHAT_APP_ID}`, 'code');

export const useGetAccessTokenInLink = () => accessToken;
export const useGetAppTokenInLink = () => appToken;
export const useGetWeChatCodeInLink = () => weChatCode;
