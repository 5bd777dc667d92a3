/*
 * Turns links that lead back into the application into access tokens for the caller. A link with a
 * token counts only while begunSignIn has a sign-in under way; any other is searched for a WeChat
 * code, which the service exchanges for a token.
 */
import { useState } from 'react';
import { BegunSignIn } from '#common/sign-in/begun-sign-in';
import { getApi, Log } from '#core';
import { authTool } from '#native/auth-tool';
import { useGetAccessTokenInLink, useGetWeChatCodeInLink } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import type { AccountSignInOptions } from './use-account-sign-in';

const begunTime = {
  read: StorageManager.getBegunSignInTime,
  write: StorageManager.saveBegunSignInTime,
};

/** The links with which sign-in pages lead back into the application. */
export function useReturnLinks({ getDevice, onToken, onFailure }: AccountSignInOptions) {
  const accessTokenIn = useGetAccessTokenInLink();
  const weChatCodeIn = useGetWeChatCodeInLink();
  // State keeps one instance across renders: what the caller begins on it is what handleAuthLink
  // asks about.
  const [begunSignIn] = useState(() => new BegunSignIn(begunTime));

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
      // A link with neither a token nor a code is passed over without a message.
      if (code) await exchangeWeChatCode(code);
    } else if (await begunSignIn.isUnderWay()) {
      onToken(accessTokenIn(link));
      authTool.closeAuthView();
    } else {
      showToast(T('toast-login-failed', { reason: 'link' }));
      Log.info('A link brought an access token that nobody here has asked for.');
    }
  };

  return { begunSignIn, handleAuthLink };
}
