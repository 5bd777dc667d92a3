import { useEffect, useEffectEvent, useState } from 'react';
import { withQuery } from '#common/links/with-query';
import { pollEmailLogin } from '#common/sign-in/poll-email-login';
import { getApi, isValidEmail, Log } from '#core';
import { plimModule } from '#native/plim';
import { T } from '../i18n';
import { showToast } from '../kit';
import { expectReturnLink, openSignInPage, useSignIn } from './return-links';

/** What the service said to the address: how it signs in, and how to ask whether it has. */
interface Answer {
  readonly checkCode: string;
  readonly status: string;
  readonly ssoUrl: string;
}

const noAnswer: Answer = { checkCode: '', status: 'idle', ssoUrl: '' };

/** The sign-in with an address, up to the token with which it begins. */
export function useEmailSignIn() {
  const signInWith = useSignIn();
  const [view, setView] = useState<'email' | 'emailCheck' | 'ssoPending'>('email');
  const [email, setEmail] = useState('');
  const [{ checkCode, status, ssoUrl }, setAnswer] = useState(noAnswer);
  const [isSending, setIsSending] = useState(false);

  const send = async ({ isResend }: { isResend: boolean }): Promise<void> => {
    if (isSending || !isValidEmail(email)) return;
    setIsSending(true);
    try {
      const answer = await getApi().requestLoginWithEmail({ email, guestUserId: '' });
      expectReturnLink();
      setAnswer({ ...answer, ssoUrl: answer.ssoUrl ?? '' });
      setView(answer.ssoUrl ? 'ssoPending' : 'emailCheck');
      if (isResend) showToast(T('LoginPage', { id: 'EmailHasResend' }));
    } catch (error) {
      showToast(T('LoginPage', { id: 'EmailSendFailed' }));
      Log.info('Phone request login with email error occur: ', error);
    } finally {
      setIsSending(false);
    }
  };

  const signIn = useEffectEvent((token: string) => {
    // The address stays: if the sign-in fails, the mail can be sent again.
    setAnswer(noAnswer);
    plimModule.hideSplashAnimation(false);
    signInWith(token).catch(() => {});
  });
  useEffect(() => {
    if (view === 'email' || !checkCode || status !== 'normal') return;
    return pollEmailLogin(
      checkCode,
      (token) => signIn(token),
      (error) => Log.info('Phone check email login status error: ', error),
    );
  }, [view, checkCode, status]);

  return {
    view,
    email,
    setEmail,
    canSend: !isSending && isValidEmail(email),
    send,
    openSso: () => {
      if (ssoUrl) openSignInPage(withQuery(ssoUrl, { app: 'iphoneV3' }));
    },
    startOver: () => {
      setView('email');
      setEmail('');
      setAnswer(noAnswer);
    },
  };
}

export type EmailSignIn = ReturnType<typeof useEmailSignIn>;
