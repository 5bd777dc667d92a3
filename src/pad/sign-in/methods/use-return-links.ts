import { useRef } from 'react';
import { getApi, Log } from '#core';
import { authTool } from '#native/auth-tool';
import { useGetAccessTokenInLink, useGetWeChatCodeInLink } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import type { AccountSignInOptions } from './use-account-sign-in';

/** Milliseconds for which the link in a mail is valid. */
const MAIL_LIFE = 15 * 60_000;

/** The system may close the application while the user reads the mail. */
async function wasLatelyBegun(): Promise<boolean> {
  return Date.now() - Number(await StorageManager.getBegunSignInTime()) < MAIL_LIFE;
}

/** The links with which sign-in pages lead back into the application. */
export function useReturnLinks({ getDevice, onToken, onFailure }: AccountSignInOptions) {
  const accessTokenIn = useGetAccessTokenInLink();
  const weChatCodeIn = useGetWeChatCodeInLink();
  /** Anybody can send a link with a token of theirs; only a sign-in begun here has one to come. */
  const isBegun = useRef(false);

  const exchangeWeChatCode = async (code: string) => {
    try {
      const device = await getDevice();
      const exchange = { ...device, app: 'ipad', code };
      const { accessToken } = await getApi().requestTokenByWeChatCode(exchange);
      onToken(accessToken);
    } catch (error) {
      onFailure(error);
    }
  };

  const handleAuthLink = async (link: string): Promise<void> => {
    if (!link.includes('plim-pad://auth?access_token=')) {
      const code = weChatCodeIn(link);
      if (code) await exchangeWeChatCode(code);
    } else if (isBegun.current || (await wasLatelyBegun())) {
      onToken(accessTokenIn(link));
      authTool.closeAuthView();
    } else {
      showToast(T('toast-login-failed', { reason: 'link' }));
      Log.info('A link brought an access token that nobody here has asked for.');
    }
  };

  const expectLink = () => {
    isBegun.current = true;
    // A failure has been logged; the link then has to come before the application ends.
    StorageManager.saveBegunSignInTime(String(Date.now())).catch(() => {});
  };
  return { expectLink, handleAuthLink };
}
