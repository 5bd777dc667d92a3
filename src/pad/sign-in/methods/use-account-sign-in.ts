import { useState } from 'react';
import { useAnsweredMail } from '#common/sign-in/use-answered-mail';
import { useEarlierMail, useKeptMails } from '#common/sign-in/use-earlier-mail';
import { getApi, isValidEmail, Log } from '#core';
import { authTool } from '#native/auth-tool';
import { T } from '../../i18n';
import { showToast, useOneAtATime, useOnlyNewest } from '../../kit';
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

/** What was asked of the service for an address, which its user may be changing already. */
interface EmailRequest {
  email: string;
  ssoUrl: string;
  /** Of the mails that were sent. */
  checkCodes: readonly string[];
}

interface EmailLogin {
  isResend: boolean;
  typed?: string;
}

const noCodes: readonly string[] = [];
const noRequest: EmailRequest = { email: '', ssoUrl: '', checkCodes: noCodes };

const app = 'ipad';
const { START, EMAIL_CHECK, SSO_PENDING } = LoginContentTypes;

/** The ways to an account's access token, as the sign-in screen and the sign-in dialog offer them. */
export function useAccountSignIn(options: AccountSignInOptions) {
  const { getDevice, onToken, onFailure } = options;
  const [contentType, setContentType] = useState<LoginContentTypes>(START);
  const [email, setEmail] = useState('');
  const [sent, setSent] = useState(noRequest);
  const [isProviderAsked, setIsProviderAsked] = useState(false);
  const [start, isRequesting] = useOneAtATime();
  // Whoever has gone elsewhere meanwhile stays there.
  const noteQuestion = useOnlyNewest(contentType);
  const { begunSignIn, handleAuthLink } = useReturnLinks(options);

  const resetEmailLogin = () => {
    setEmail('');
    setSent(noRequest);
  };

  const startOver = () => {
    setContentType(START);
    resetEmailLogin();
  };

  const askForMail = async (address: string, isResend: boolean) => {
    const counts = noteQuestion();
    try {
      const device = await getDevice();
      const request = { ...device, email: address, guestUserId: '', app };
      // The mail also comes when only the answer gets lost.
      begunSignIn.begin(isResend ? sent.checkCodes : noCodes);
      const { checkCode, status, ssoUrl } = await getApi().requestLoginWithEmail(request);
      if (!counts()) return;
      if (isResend) showToast(T('toast-resend-email'));
      setSent(({ checkCodes }) => ({
        email: address,
        ssoUrl: ssoUrl ?? '',
        checkCodes: [
          ...(isResend ? checkCodes : noCodes),
          ...(checkCode && status === EmailStatuses.NORMAL ? [checkCode] : noCodes),
        ],
      }));
      setContentType(ssoUrl ? SSO_PENDING : EMAIL_CHECK);
    } catch (error) {
      if (counts()) onFailure(error);
    }
  };

  /** `typed` is the address with what hasn't been drawn of it yet. */
  const requestEmailLogin = async ({ isResend, typed = email }: EmailLogin) => {
    const address = isResend ? sent.email : typed;
    if (isValidEmail(address)) await start(() => askForMail(address, isResend));
    else showToast(T('toast-login-failed', { reason: 'address' }));
  };

  const awaited = contentType === EMAIL_CHECK ? sent.checkCodes : noCodes;
  useAnsweredMail(awaited, onToken);
  useKeptMails(begunSignIn, awaited);
  const isInUse = isProviderAsked || email !== '' || contentType !== START;
  useEarlierMail(begunSignIn, !isInUse, onToken);

  const openPage = (address: string) => {
    begunSignIn.begin();
    authTool.authWithUrl(address);
  };

  const openSsoSignIn = async () => {
    if (!sent.ssoUrl) return;
    try {
      openPage(ssoPage(sent.ssoUrl, await getDevice()));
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
    noteQuestion();
    resetEmailLogin();
    setIsProviderAsked(true);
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
    /** To which the mail went. */
    sentTo: sent.email,
    isRequesting,
    /** Whether the user has turned to any of them. */
    isInUse,
    startOver,
    requestEmailLogin,
    openSsoSignIn,
    signInWithProvider,
    handleAuthLink,
  };
}

export type AccountSignIn = ReturnType<typeof useAccountSignIn>;
