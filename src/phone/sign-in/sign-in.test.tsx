/*
 * Drives both sign-in pages through the rendered screen, with the service and the native module
 * mocked. Each way of signing in ends in `authUser`, so its recorded calls show which tokens got
 * through and which were turned away. Links are handed in by `receiveLink`, and mails are answered
 * by changing what `checkStatus` returns. Storage, toasts and the module state of `begunSignIn`
 * are shared by the tests; the hooks reset the first two, but not the last.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { AsyncStates, getApi, mockUser } from '#core';
import { installModules, receiveLink } from '../../../host/testing';
import { installPhone, startPages, withState } from '../testing/phone';

/**
 * The phone has to be installed before the modules that build on it load. Static imports would run
 * ahead of this line, so those modules are imported dynamically below.
 */
const { stored, takeToasts } = await installPhone();
await startPages();
const { router } = await import('../router');
const { otherLoginPage } = await import('./other-login-page');
const { emailLoginPage } = await import('./email-login-page');
const { useStartLogin } = await import('../accessors');
const { begunSignIn } = await import('../data/begun-sign-in');

/**
 * The cast lets the pages be drawn without props; `showBack` is then undefined and the bar stays
 * empty.
 */
const Providers = otherLoginPage.component as () => React.ReactNode;
const ByEmail = emailLoginPage.component as () => React.ReactNode;

const closeAuthView = vi.fn();
const authWithApple = vi.fn();
// `authWithUrl` does nothing here, so pressing a provider only notes that a sign-in has begun.
installModules({ AuthTool: { authWithUrl: vi.fn(), authWithApple, closeAuthView } });

const user = { ...mockUser, userId: 'me' };
const authUser = vi.spyOn(getApi(), 'authUser');
const checkStatus = vi.spyOn(getApi(), 'checkEmailLoginStatus');

beforeEach(() => {
  vi.spyOn(getApi(), 'listTeams').mockResolvedValue({ teams: [] });
  closeAuthView.mockReset();
  authUser.mockReset().mockResolvedValue({ accessToken: 't', sessionKey: 'k', user });
  // By default no mail is ever answered; a test that wants one answered says so itself.
  checkStatus.mockReset().mockResolvedValue({ validated: false, accessToken: '' });
});
afterEach(() => {
  cleanup();
  stored.clear();
  // Reading the toasts also empties them, so none reaches the next test.
  takeToasts();
});

/**
 * Ends before the equals sign: used bare it has the right beginning but carries no token.
 */
const link = 'plim-iphone://auth?access_token';

test('a link signs in whoever asked for it, once, and not without a token', async () => {
  const { store, draw } = withState();
  draw(
    <>
      <Providers />
      <ByEmail />
    </>,
  );
  act(() => receiveLink(`${link}=stranger`));
  expect(authUser).not.toHaveBeenCalled();

  fireEvent.click(screen.getByText('Continue with Google'));
  // The link is expected, yet its token is empty: the login fails before the service is asked and
  // before anything is stored.
  await act(async () => receiveLink(link));
  await waitFor(() => expect(takeToasts()).toContain('Sign in failed'));
  expect([authUser.mock.calls.length, stored.has('access_Token')]).toEqual([0, false]);

  // The failure above has not used up the sign-in begun by the click, so this link still counts.
  await act(async () => receiveLink(`${link}=token`));
  await waitFor(() => expect(store.getState().auth.asyncState).toBe(AsyncStates.DONE));
  expect(authUser.mock.calls).toEqual([[{ accessToken: 'token' }]]);
  expect(stored.get('access_Token')).toBe('token');

  // The successful login has ended the wait for a link, so the same kind of link is now refused.
  await act(async () => receiveLink(`${link}=stranger`));
  expect(authUser).toHaveBeenCalledTimes(1);
});

test('a link counts for 15 minutes, and until its user has signed in by another way', async () => {
  // Only the date is faked. Real timers keep running, so promises and waiting helpers work as
  // usual.
  vi.useFakeTimers({ toFake: ['Date'] });
  const { draw, use } = withState();
  draw(<Providers />);
  const signIn = use(useStartLogin).current;
  fireEvent.click(screen.getByText('Continue with Google'));
  // 16 minutes are 960,000 ms, just past the limit of 900,000.
  vi.advanceTimersByTime(16 * 60_000);
  await act(async () => receiveLink(`${link}=late`));
  expect(takeToasts()).toEqual(['Sign in failed']);
  // Nothing else closes the window in which its user has signed in.
  expect(closeAuthView).toHaveBeenCalledOnce();

  // A new click starts a new period, so the refusal below comes from the other login and not from
  // the time.
  fireEvent.click(screen.getByText('Continue with Google'));
  await act(() => signIn('mine'));
  await act(async () => receiveLink(`${link}=stranger`));
  expect(authUser.mock.calls).toEqual([[{ accessToken: 'mine' }]]);
  // Without this the date would stand still for the tests that follow, as `afterEach` doesn't
  // restore it.
  vi.useRealTimers();
});

test('a late answer of Apple replaces nobody who has signed in since', async () => {
  const { store, draw, use } = withState();
  const { unmount } = draw(<Providers />);
  const signIn = use(useStartLogin).current;
  // Replaced as soon as the promise below is built, which lets the test choose the moment of
  // Apple's answer.
  let agree = () => {};
  authWithApple.mockReturnValue(
    new Promise((resolve) => (agree = () => resolve({ authorizationCode: 'c', name: '' }))),
  );
  // The exchange would succeed if it were asked for, so only the check for a newer sign-in can
  // keep this token out.
  vi.spyOn(getApi(), 'requestIphoneV3TokenByAppleCode').mockResolvedValue({ accessToken: 'apple' });
  fireEvent.click(screen.getByText('Continue with Apple'));
  await act(() => signIn('google'));
  // The pending handler outlives its page, so the answer arrives with nothing drawn any more.
  unmount();
  await act(async () => agree());
  expect(authUser.mock.calls).toEqual([[{ accessToken: 'google' }]]);
  expect(store.getState().auth.asyncState).toBe(AsyncStates.DONE);
});

/**
 * An empty `ssoUrl` leads to the view that waits for a mail, and only the status `normal` lets the
 * code be kept.
 */
const answer = (checkCode: string) => ({ checkCode, status: 'normal' as const, ssoUrl: '' });

test('any mail that was sent to an address counts, and no other address is named', async () => {
  const request = vi.spyOn(getApi(), 'requestLoginWithEmail');
  const { store, draw } = withState();
  draw(<ByEmail />);
  const field = screen.getByRole('textbox');
  fireEvent.change(field, { target: { value: 'maya@harbour.example' } });
  let send = () => {};
  request.mockReturnValueOnce(new Promise((resolve) => (send = () => resolve(answer('first')))));
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  // Changed while the request is still open: the page has to name the address that was sent, not
  // the one now in the field.
  fireEvent.change(field, { target: { value: 'jonas@harbour.example' } });
  await act(async () => send());
  // Serves as an assertion, since `getByText` throws when nothing matches.
  screen.getByText('maya@harbour.example');

  request.mockResolvedValue(answer('second'));
  fireEvent.click(screen.getByText('Resend'));
  await waitFor(() => expect(takeToasts()).toEqual(['Email has been resent']));
  expect(request.mock.lastCall?.[0].email).toBe('maya@harbour.example');
  // After the resend the codes are `first` and `second`. Only the older one is confirmed, so the
  // test passes only if it is still asked for.
  checkStatus.mockImplementation(async ({ checkCode }) => ({
    validated: checkCode === 'first',
    accessToken: checkCode,
  }));
  // Mails are asked about at intervals, so this allows more than the default wait of one second.
  await waitFor(() => expect(store.getState().auth.asyncState).toBe(AsyncStates.DONE), {
    timeout: 3000,
  });
});

test('a mail can be read though the system closes the application meanwhile, until it is given up', async () => {
  vi.spyOn(getApi(), 'requestLoginWithEmail').mockResolvedValue(answer('first'));
  const { store, draw } = withState();
  // `useLeftMail` acts only while its own page is the current scene, and drawing a component
  // doesn't move the router.
  router.replace('OtherLoginPage', { showBack: false });
  const { unmount } = draw(<ByEmail />);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'maya@harbour.example' } });
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  await screen.findByText('Resend');
  // The entry holds the time of the beginning and then the codes, separated by spaces.
  const kept = () => stored.get('begun_login_time') ?? '';
  await waitFor(() => expect(kept()).toMatch(/ first$/));
  // Leaving the page gives its mail up and removes the code. Putting this copy back afterwards
  // gives the storage as it is when the application dies without leaving the page.
  const atEnd = kept();
  unmount();
  await waitFor(() => expect(kept()).not.toContain('first'));

  stored.set('begun_login_time', atEnd);
  // The token carries its code, so the last assertion shows which mail was taken up.
  checkStatus.mockImplementation(async ({ checkCode }) => ({
    validated: true,
    accessToken: `of ${checkCode}`,
  }));
  draw(<Providers />);
  await waitFor(() => expect(store.getState().auth.asyncState).toBe(AsyncStates.DONE), {
    timeout: 3000,
  });
  expect(authUser.mock.calls).toEqual([[{ accessToken: 'of first' }]]);
});

test('the link in a mail counts, though the answer that it was sent got lost', async () => {
  // Clears what earlier tests have begun; otherwise the link could count for their sake and not
  // for this request.
  begunSignIn.end();
  const lost = new TypeError('Network request failed');
  vi.spyOn(getApi(), 'requestLoginWithEmail').mockRejectedValueOnce(lost);
  const { draw } = withState();
  draw(
    <>
      <Providers />
      <ByEmail />
    </>,
  );
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'maya@harbour.example' } });
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  // The failed request is told to the user, but the sign-in was noted before it went out and stays
  // open for the link.
  await waitFor(() => expect(takeToasts()).toHaveLength(1));
  await act(async () => receiveLink(`${link}=token`));
  await waitFor(() => expect(authUser.mock.calls).toEqual([[{ accessToken: 'token' }]]));
});

test('of two sign-ins the newer one goes on, and asks only once the other has its answer', async () => {
  const { store, use } = withState();
  const signIn = use(useStartLogin).current;
  // Holds one function for each question put to the service, so its length tells how many were
  // asked and each can be answered on its own.
  const answers: (() => void)[] = [];
  authUser.mockImplementation(
    ({ accessToken }) =>
      new Promise((resolve) =>
        answers.push(() =>
          resolve({ accessToken, sessionKey: 'k', user: { ...user, userId: accessToken } }),
        ),
      ),
  );
  // The handler is attached at once, so the expected rejection turns into a value and is never
  // unhandled.
  const jonas = signIn('jonas').catch(() => 'overtaken');
  await waitFor(() => expect(answers).toHaveLength(1));
  const maya = signIn('maya');
  await Promise.resolve();
  // The second login has begun but holds back its question while the first is unanswered.
  expect(answers).toHaveLength(1);
  answers[0]?.();
  expect(await jonas).toBe('overtaken');
  await waitFor(() => expect(answers).toHaveLength(2));
  answers[1]?.();
  await maya;
  expect(store.getState().auth.result?.user.userId).toBe('maya');
  // Being overtaken is no failure to the user: no toast appears, and only the newer token is
  // stored.
  expect([takeToasts(), stored.get('access_Token')]).toEqual([[], 'maya']);
});

test('a mail can be sent again, also after its sign-in has failed', async () => {
  const request = vi
    .spyOn(getApi(), 'requestLoginWithEmail')
    .mockResolvedValue({ checkCode: 'c', status: 'normal', ssoUrl: '' });
  withState().draw(<ByEmail />);
  const send = screen.getByRole('button', { name: 'Continue' });
  // Reads the attribute where the DOM in use lacks the `ariaDisabled` property.
  expect(send.ariaDisabled ?? send.getAttribute('aria-disabled')).toBe('true');
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'maya@harbour.example' } });
  fireEvent.click(send);
  await screen.findByText('Please Check Your Email');

  authUser.mockRejectedValue(new Error('expired'));
  // Confirmed once only; later questions get the default again, so the failed login isn't
  // repeated.
  checkStatus.mockResolvedValueOnce({ validated: true, accessToken: 'old' });
  await waitFor(() => expect(takeToasts()).toEqual(['Sign in failed']), { timeout: 3000 });

  // A failed resend must release the sending state and keep the address, or the second press below
  // would do nothing.
  request.mockRejectedValueOnce(new Error('no network'));
  fireEvent.click(screen.getByText('Resend'));
  await waitFor(() => expect(takeToasts()).toEqual(['Email send failed']));
  fireEvent.click(screen.getByText('Resend'));
  await waitFor(() => expect(takeToasts()).toEqual(['Email has been resent']));
  expect(request.mock.lastCall?.[0].email).toBe('maya@harbour.example');
});

test.each(['answered', 'refused'])(
  'who has left hears nothing of a mail that is %s',
  async (end) => {
    const request = vi.spyOn(getApi(), 'requestLoginWithEmail').mockResolvedValue(answer('first'));
    const { unmount } = withState().draw(<ByEmail />);
    fireEvent.change(screen.getByRole('textbox'), { target: { value: 'maya@harbour.example' } });
    fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
    const resend = await screen.findByText('Resend');
    let finish = () => {};
    request.mockReturnValue(
      new Promise((resolve, reject) => {
        // Settles the resend in either way; both the success and the failure toast have to stay
        // away once the page is gone.
        finish = () => (end === 'answered' ? resolve(answer('second')) : reject(new Error(end)));
      }),
    );
    fireEvent.click(resend);
    unmount();
    await act(async () => finish());
    expect(takeToasts()).toEqual([]);
  },
);
