import { useState } from 'react';
import { withQuery } from '#common/links/with-query';
import { useAnsweredMail } from '#common/sign-in/use-answered-mail';
import { useKeptMails } from '#common/sign-in/use-earlier-mail';
import { getApi, isValidEmail, Log } from '#core';
import { plimModule } from '#native/plim';
import { useStartLogin } from '../accessors';
import { begunSignIn } from '../data/begun-sign-in';
import { T } from '../i18n';
import { showToast, useOnlyNewest } from '../kit';
import { expectReturnLink, openSignInPage } from './return-links';

/** What the service was asked for an address, which its user may be changing already. */
interface Request {
  readonly email: string;
  readonly ssoUrl: string;
  /** By which to ask whether a mail has been answered. Of several, any may be. */
  readonly checkCodes: readonly string[];
}

const noCodes: readonly string[] = [];
const noRequest: Request = { email: '', ssoUrl: '', checkCodes: noCodes };

/** The sign-in with an address, up to the token with which it begins. */
export function useEmailSignIn() {
  const startLogin = useStartLogin();
  const [view, setView] = useState<'email' | 'emailCheck' | 'ssoPending'>('email');
  const [email, setEmail] = useState('');
  const [sent, setSent] = useState(noRequest);
  const [isSending, setIsSending] = useState(false);
  const noteQuestion = useOnlyNewest();

  const send = async ({ isResend }: { isResend: boolean }): Promise<void> => {
    const address = isResend ? sent.email : email;
    if (isSending || !isValidEmail(address)) return;
    setIsSending(true);
    const counts = noteQuestion();
    try {
      // The mail also comes when only the answer gets lost.
      expectReturnLink(isResend ? sent.checkCodes : noCodes);
      const answer = await getApi().requestLoginWithEmail({ email: address, guestUserId: '' });
      const { checkCode, status, ssoUrl = '' } = answer;
      if (!counts()) return;
      setSent(({ checkCodes }) => ({
        email: address,
        ssoUrl,
        checkCodes: [
          ...(isResend ? checkCodes : []),
          ...(checkCode && status === 'normal' ? [checkCode] : []),
        ],
      }));
      setView(ssoUrl ? 'ssoPending' : 'emailCheck');
      if (isResend) showToast(T('LoginPage', { id: 'EmailHasResend' }));
    } catch (error) {
      if (counts()) showToast(T('LoginPage', { id: 'EmailSendFailed' }));
      Log.info('Phone request login with email error occur: ', error);
    } finally {
      setIsSending(false);
    }
  };

  const { ssoUrl, checkCodes } = sent;
  useKeptMails(begunSignIn, checkCodes);
  useAnsweredMail(view === 'email' ? noCodes : checkCodes, (token) => {
    // The address stays: if the sign-in fails, the mail can be sent again.
    setSent((request) => ({ ...request, checkCodes: [] }));
    plimModule.hideSplashAnimation(false);
    startLogin(token).catch(() => {});
  });

  return {
    view,
    email,
    setEmail,
    /** To which the mail went. */
    sentTo: sent.email,
    canSend: !isSending && isValidEmail(email),
    send,
    openSso: () => {
      if (ssoUrl) openSignInPage(withQuery(ssoUrl, { app: 'iphoneV3' }));
    },
    startOver: () => {
      setView('email');
      setEmail('');
      setSent(noRequest);
    },
  };
}

export type EmailSignIn = ReturnType<typeof useEmailSignIn>;
