import { useEffect, useEffectEvent, useState } from 'react';
import { pollEmailLogin } from '#common/sign-in/poll-email-login';
import { getApi, isValidEmail, Log } from '#core';
import { authTool } from '#native/auth-tool';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { providerPage, type SentDevice, ssoPage } from './sign-in-pages';
import { EmailStatuses, LoginContentTypes, ThirdPartyTypes } from './types';
import { useReturnLinks } from './use-return-links';

export interface AccountSignInOptions {
  /** Goes with every request; when it can't be had, nothing is sent. */
  getDevice: () => Promise<SentDevice>;
  /** Takes the access token of whoever has signed in; it may be empty or refused. */
  onToken: (accessToken: string) => void;
  onFailure: (error: unknown) => void;
}

interface EmailReply {
  checkCode: string;
  status: EmailStatuses;
  ssoUrl: string;
}

const noReply: EmailReply = { checkCode: '', status: EmailStatuses.IDLE, ssoUrl: '' };

const app = 'ipad';
const { START, EMAIL_CHECK, SSO_PENDING } = LoginContentTypes;

/** The ways to an account's access token, as the sign-in screen and the sign-in dialog offer them. */
export function useAccountSignIn(options: AccountSignInOptions) {
  const { getDevice, onToken, onFailure } = options;
  const [contentType, setContentType] = useState<LoginContentTypes>(START);
  const [email, setEmail] = useState('');
  const [{ checkCode, status, ssoUrl }, setReply] = useState(noReply);
  const [isRequesting, setRequesting] = useState(false);
  const { expectLink, handleAuthLink } = useReturnLinks(options);

  const resetEmailLogin = () => {
    setEmail('');
    setReply(noReply);
  };

  const startOver = () => {
    setContentType(START);
    resetEmailLogin();
  };

  const requestEmailLogin = async ({ isResend }: { isResend: boolean }) => {
    if (isRequesting) return;
    if (!isValidEmail(email)) {
      showToast(T('toast-login-failed', { reason: 'address' }));
      return;
    }
    setRequesting(true);
    try {
      const device = await getDevice();
      const reply = await getApi().requestLoginWithEmail({
        ...device,
        email,
        guestUserId: '',
        app,
      });
      if (isResend) showToast(T('toast-resend-email'));
      expectLink();
      setReply({ ...reply, ssoUrl: reply.ssoUrl ?? '' });
      // Whoever has gone elsewhere meanwhile stays there.
      setContentType((current) => {
        if (current !== contentType) return current;
        return reply.ssoUrl ? SSO_PENDING : EMAIL_CHECK;
      });
    } catch (error) {
      onFailure(error);
    } finally {
      setRequesting(false);
    }
  };

  const onValidated = useEffectEvent(onToken);
  useEffect(() => {
    const isWaiting = checkCode && status === EmailStatuses.NORMAL && contentType === EMAIL_CHECK;
    if (!isWaiting) return;
    return pollEmailLogin(
      checkCode,
      (token) => onValidated(token),
      (error) => Log.errorNR('onCheckEmailStatus error:', error),
    );
  }, [checkCode, status, contentType]);

  const openPage = (address: string) => {
    expectLink();
    authTool.authWithUrl(address);
  };

  const openSsoSignIn = async () => {
    if (!ssoUrl) return;
    try {
      openPage(ssoPage(ssoUrl, await getDevice()));
    } catch (error) {
      Log.error('Failed to sso login: ', error);
    }
  };

  const signInWithApple = async () => {
    const device = await getDevice();
    const { authorizationCode: code, name } = await authTool.authWithApple();
    const { accessToken } = await getApi().requestPadTokenByAppleCode({
      ...device,
      app,
      code,
      name,
    });
    onToken(accessToken);
  };

  const signInWithProvider = async (provider: ThirdPartyTypes) => {
    resetEmailLogin();
    try {
      if (provider === ThirdPartyTypes.APPLE) await signInWithApple();
      else if (provider === ThirdPartyTypes.WECHAT) authTool.authWithWechat();
      else openPage(providerPage(provider, await getDevice()));
    } catch (error) {
      onFailure(error);
    }
  };

  return {
    contentType,
    setContentType,
    email,
    setEmail,
    isRequesting,
    startOver,
    requestEmailLogin,
    openSsoSignIn,
    signInWithProvider,
    handleAuthLink,
  };
}

export type AccountSignIn = ReturnType<typeof useAccountSignIn>;
