import { linkValue } from '#common/links/link-value';
import { buildSettings, getServerConfig } from '#core';

/** A reader of links that begin so: it answers with one value of their query, or the empty text. */
const reader = (start: () => string, key: string) => (link: string) =>
  linkValue(link, start(), key);

const accessToken = reader(() => 'plim-pad://auth?access_token=', 'access_token');
const appToken = reader(() => 'plim-pad://app_oauth_done?token=', 'token');
const weChatCode = reader(() => `${getServerConfig().domain}${buildSettings.weChatAppId}`, 'code');

export const useGetAccessTokenInLink = () => accessToken;
export const useGetAppTokenInLink = () => appToken;
export const useGetWeChatCodeInLink = () => weChatCode;
