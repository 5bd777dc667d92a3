import { useRef } from 'react';
import { getApi, Log } from '#core';
import { authTool } from '#native/auth-tool';
import { useGetAccessTokenInLink, useGetWeChatCodeInLink } from '../../accessors';
import type { AccountSignInOptions } from './use-account-sign-in';

/** The links with which sign-in pages lead back into the application. */
export function useReturnLinks({ getDevice, onToken, onFailure }: AccountSignInOptions) {
  const accessTokenIn = useGetAccessTokenInLink();
  const weChatCodeIn = useGetWeChatCodeInLink();
  /** Anybody can send a link with a token of theirs; only a sign-in begun here has one to come. */
  const isExpected = useRef(false);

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

  const handleAuthLink = (link: string) => {
    if (!link.includes('plim-pad://auth?access_token=')) {
      const code = weChatCodeIn(link);
      if (code) exchangeWeChatCode(code);
    } else if (isExpected.current) {
      isExpected.current = false;
      onToken(accessTokenIn(link));
      authTool.closeAuthView();
    } else {
      Log.info('A link brought an access token that nobody here has asked for.');
    }
  };

  const expectLink = () => {
    isExpected.current = true;
  };
  return { expectLink, handleAuthLink };
}
