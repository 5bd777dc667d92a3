import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import { EventBus, getApi } from '#core';
import { installModules, receiveLink } from '../../../../host/testing';
import { renderInKit } from '../../kit/testing';
import { installTablet } from '../../testing/tablet';
import { LoginScreen } from '.';

installTablet();
const authWithUrl = vi.fn();
const closeAuthView = vi.fn();
installModules({ AuthTool: { authWithUrl, closeAuthView } });

const never = new Promise<never>(() => {});
const authUser = vi.spyOn(getApi(), 'authUser').mockReturnValue(never);
const onToast = vi.fn();
EventBus.default.addListener('ui:show_toast', onToast);

/** The application starts, with the link that has started it. */
async function start(url: string | null = null) {
  await renderInKit(<LoginScreen initialDataRef={{ current: { url, openBoardInfo: null } }} />);
}
const providerButton = () => screen.findByRole('button', { name: 'Continue with Google' });
const link = (token: string) => `plim-pad://auth?access_token=${token}`;
const turnedAway = { text: expect.stringContaining('This sign-in link is too old') };

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(getApi(), 'getMobileVersionConfig').mockReturnValue(never);
  authUser.mockClear();
  onToast.mockClear();
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

test('a token that comes by link counts only while somebody here is signing in', async () => {
  await start();
  const google = await providerButton();
  await act(async () => receiveLink(link('foreign')));
  await vi.waitFor(() => expect(onToast.mock.calls).toEqual([[turnedAway]]));
  expect(authUser).not.toHaveBeenCalled();

  fireEvent.click(google);
  await vi.waitFor(() =>
    expect(authWithUrl).toHaveBeenCalledWith(
      expect.stringMatching(/\/v1\/oauth\/r\/google\?app=ipad$/),
    ),
  );
  await act(async () => receiveLink(link('own')));
  expect(authUser.mock.calls).toEqual([[{ accessToken: 'own' }]]);
  expect(closeAuthView).toHaveBeenCalled();
});

test('the link still counts when the application was closed meanwhile, while its mail is valid', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  await start();
  fireEvent.click(await providerButton());
  await vi.waitFor(() => expect(authWithUrl).toHaveBeenCalled());

  cleanup();
  vi.advanceTimersByTime(14 * 60_000);
  await start(link('own'));
  await vi.waitFor(() => expect(authUser.mock.calls).toEqual([[{ accessToken: 'own' }]]));
  expect(onToast).not.toHaveBeenCalled();

  cleanup();
  vi.advanceTimersByTime(60_000);
  await start(link('late'));
  await vi.waitFor(() => expect(onToast.mock.calls).toEqual([[turnedAway]]));
  expect(authUser).toHaveBeenCalledTimes(1);
  await providerButton();
});

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const write = (value: string) =>
  fireEvent.change(screen.getByRole('textbox'), { target: { value } });
const mail = { checkCode: 'code', status: 'normal' as const, ssoUrl: '' };

test('a mail is told of with the address to which it went, and sent there again', async () => {
  const mails = holdAnswers(getApi(), 'requestLoginWithEmail');
  await start();
  await providerButton();
  write('maya@studio.test');
  press('Continue');
  write('maya@studio.test.other');
  await mails.answer(mail);
  screen.getByText('maya@studio.test');
  fireEvent.click(screen.getByRole('link', { name: 'Send it again' }));
  await act(async () => {});
  expect(mails.asked).toMatchObject([{ email: 'maya@studio.test' }, { email: 'maya@studio.test' }]);
});

test('a mail does not call back whoever signs in another way meanwhile', async () => {
  const mails = holdAnswers(getApi(), 'requestLoginWithEmail');
  await start();
  const google = await providerButton();
  write('maya@studio.test');
  press('Continue');
  fireEvent.click(google);
  await mails.answer(mail);
  await providerButton();
  press('Continue');
  await vi.waitFor(() => expect(onToast).toHaveBeenCalledOnce());
});

test('a join code that failed is forgotten when another is to be entered', async () => {
  installModules({ Clipboard: { getString: async () => '', setString() {} } });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await start();
  await providerButton();
  const goTo = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
  const joinsWith = (code: string) => write(code);
  goTo('Join with a code');
  joinsWith('1234567890');
  await screen.findByText(/Couldn’t join/);
  goTo('Back to sign-in');
  goTo('Join with a code');
  expect(screen.queryByText(/Couldn’t join/)).toBeNull();
});
