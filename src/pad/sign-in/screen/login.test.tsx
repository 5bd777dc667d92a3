/*
 * Runs the whole login screen against a tablet with replaced native modules and service calls, and
 * checks who gets signed in by links, mails, providers and join codes. Most outcomes are read from
 * three spies: authUser for the tokens that reach the service, authWithUrl for the pages opened,
 * and onToast for what the user is told. Stored values outlive a single test, so tests that need a
 * certain state set or clear it themselves.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { Keyboard, type KeyboardEvent } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startStore } from '#common/start/start-store';
import { holdAnswers } from '#common/testing/held-answers';
import {
  AsyncStates,
  EventBus,
  getApi,
  getServerConfig,
  IdleBoard,
  mockTeam,
  mockUser,
} from '#core';
import { installModules, receiveLink, sendNativeEvent } from '../../../../host/testing';
import { renderInKit } from '../../kit/testing';
import { installTablet, stored } from '../../testing/tablet';
import { LoginScreen } from '.';

installTablet();
// Whoever is signed in gets their feature flags.
startStore('ipad');
const authWithUrl = vi.fn();
const closeAuthView = vi.fn();
installModules({
  AuthTool: { authWithUrl, closeAuthView },
  Clipboard: { getString: async () => '', setString() {} },
});

/**
 * A request with this answer stays pending, so a test that only looks at what was asked isn't
 * disturbed by what would follow.
 */
const never = new Promise<never>(() => {});
const authUser = vi.spyOn(getApi(), 'authUser').mockReturnValue(never);
const onToast = vi.fn();
EventBus.default.addListener('ui:show_toast', onToast);

/** The application starts, with the link that has started it. */
async function start(url: string | null = null) {
  // The screen writes to this object: it clears url once a sign-in link is taken. The tests get
  // the same object back and can read openBoardInfo from it.
  const initialDataRef = { current: { url, openBoardInfo: null } };
  const { store } = await renderInKit(<LoginScreen initialDataRef={initialDataRef} />);
  return { store, initialData: initialDataRef.current };
}
/**
 * The screen is empty while it is starting, so finding this button also means that the forms have
 * been drawn.
 */
const providerButton = () => screen.findByRole('button', { name: 'Continue with Google' });
const link = (token: string) => `plim-pad://auth?access_token=${token}`;
const turnedAway = { text: expect.stringContaining('This sign-in link is too old') };

beforeEach(() => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(getApi(), 'getMobileVersionConfig').mockReturnValue(never);
  // The reset also drops answers that an earlier test queued with the Once variants and never used
  // up.
  authUser.mockReset().mockReturnValue(never);
  onToast.mockClear();
  authWithUrl.mockClear();
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

test('a token that comes by link counts only while somebody here is signing in', async () => {
  await start();
  const google = await providerButton();
  // Nothing has been begun yet, so the token is turned away with a toast and never reaches
  // authUser.
  await act(async () => receiveLink(link('foreign')));
  await vi.waitFor(() => expect(onToast.mock.calls).toEqual([[turnedAway]]));
  expect(authUser).not.toHaveBeenCalled();

  // Opening the provider's page begins a sign-in, and from then on a link of the same form is
  // accepted.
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
  // Only Date is replaced. The timers stay real, so that waitFor still works while the age of the
  // sign-in is moved by hand.
  vi.useFakeTimers({ toFake: ['Date'] });
  await start();
  fireEvent.click(await providerButton());
  await vi.waitFor(() => expect(authWithUrl).toHaveBeenCalled());

  // Unmounting stands for closing the application. The time of the beginning is in the storage and
  // is found again by the next start.
  cleanup();
  vi.advanceTimersByTime(14 * 60_000);
  await start(link('own'));
  await vi.waitFor(() => expect(authUser.mock.calls).toEqual([[{ accessToken: 'own' }]]));
  expect(onToast).not.toHaveBeenCalled();

  cleanup();
  // This makes 15 minutes since the click: at 14 the link was accepted, now it is turned away.
  vi.advanceTimersByTime(60_000);
  await start(link('late'));
  await vi.waitFor(() => expect(onToast.mock.calls).toEqual([[turnedAway]]));
  expect(authUser).toHaveBeenCalledTimes(1);
  // The refused link doesn't block the start; the forms appear as usual.
  await providerButton();
});

test('an account takes over what was drawn on a device that could not be signed in', async () => {
  stored.secure.set('device_token', 'device');
  stored.open.set('device_id', 'id');
  await start();
  fireEvent.click(await providerButton());
  await vi.waitFor(() =>
    expect(authWithUrl).toHaveBeenCalledWith(
      expect.stringMatching(/\?app=ipad&device_id=id&device_token=device$/),
    ),
  );
  // The next tests are to begin without a registered device.
  stored.secure.clear();
  stored.open.clear();
});

/**
 * A name given as a string must match in full, so 'Continue' doesn't hit 'Continue with Google'.
 */
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const write = (value: string) =>
  fireEvent.change(screen.getByRole('textbox'), { target: { value } });
/**
 * With the status normal, the hook keeps the code among those it waits for.
 */
const mail = { checkCode: 'code', status: 'normal' as const, ssoUrl: '' };

test('a mail is told of with the address to which it went, and sent there again', async () => {
  const mails = holdAnswers(getApi(), 'requestLoginWithEmail');
  await start();
  await providerButton();
  write('maya@studio.test');
  press('Continue');
  // The address changes while the answer is held back. The page must name the one that was asked
  // for, and sending again must use it too.
  write('maya@studio.test.other');
  await mails.answer(mail);
  screen.getByText('maya@studio.test');
  fireEvent.click(screen.getByRole('link', { name: 'Send it again' }));
  // Lets the second request get past its wait for the device before the list of requests is read.
  await act(async () => {});
  expect(mails.asked).toMatchObject([{ email: 'maya@studio.test' }, { email: 'maya@studio.test' }]);
});

test('a mail can be read though the system closes the application meanwhile', async () => {
  // What an earlier run leaves behind: the time of the beginning, and after a space the code of
  // the mail. No link comes, so the screen has to ask for the answer by itself.
  stored.secure.set('begun_sign_in_time', `${Date.now()} code`);
  const check = vi
    .spyOn(getApi(), 'checkEmailLoginStatus')
    .mockResolvedValue({ validated: true, accessToken: 'mine' });
  await start();
  // Allows more than the 1000 ms that waitFor gives by default.
  await vi.waitFor(() => expect(authUser).toHaveBeenCalledOnce(), { timeout: 3000 });
  expect([check.mock.lastCall, authUser.mock.lastCall]).toMatchObject([
    [{ checkCode: 'code' }],
    [{ accessToken: 'mine' }],
  ]);
});

test('the link in a mail counts, though the answer that it was sent got lost', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  stored.open.clear();
  const lost = new TypeError('Network request failed');
  // The sign-in is noted as begun before the request goes out. That is why the link below is
  // accepted although the request fails.
  vi.spyOn(getApi(), 'requestLoginWithEmail').mockRejectedValueOnce(lost);
  await start();
  await providerButton();
  write('maya@studio.test');
  press('Continue');
  await vi.waitFor(() => expect(onToast).toHaveBeenCalledOnce());
  await act(async () => receiveLink(link('own')));
  await vi.waitFor(() => expect(authUser.mock.calls).toEqual([[{ accessToken: 'own' }]]));
});

test('a mail does not call back whoever signs in another way meanwhile', async () => {
  const mails = holdAnswers(getApi(), 'requestLoginWithEmail');
  await start();
  const google = await providerButton();
  write('maya@studio.test');
  press('Continue');
  // Turning to Google makes the pending request out of date and empties the address.
  fireEvent.click(google);
  await mails.answer(mail);
  await providerButton();
  // Shows both at once: the start page is still there, and its empty address is refused with a
  // toast.
  press('Continue');
  await vi.waitFor(() => expect(onToast).toHaveBeenCalledOnce());
});

test('a join code that failed is forgotten when another is to be entered', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await start();
  await providerButton();
  const goTo = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
  const joinsWith = (code: string) => write(code);
  goTo('Join with a code');
  joinsWith('1234567890');
  await screen.findByText(/Couldn’t join/);
  // Each change of page sets the join state back to none, which takes the message away.
  goTo('Back to sign-in');
  goTo('Join with a code');
  expect(screen.queryByText(/Couldn’t join/)).toBeNull();
});

test.each([
  ['address', () => {}],
  ['join code', () => press('Join with a code')],
])('the keyboard takes no field for the %s out of a low window', async (_, goThere) => {
  installModules({ Clipboard: { getString: async () => '', setString() {} } });
  const listen = vi.spyOn(Keyboard, 'addListener');
  const places = vi
    .spyOn(HTMLElement.prototype, 'getBoundingClientRect')
    .mockImplementation(function (this: HTMLElement) {
      return this.matches('input') ? new DOMRect(0, 234, 360, 48) : new DOMRect(0, 132, 360, 480);
    });
  await start();
  await providerButton();
  goThere();
  const field = screen.getByRole('textbox');
  act(() => field.focus());
  // Takes the handler that was added last for an event whose name ends in Show, whichever of the
  // keyboard's events that is.
  const [, show] = listen.mock.calls.findLast(([name]) => name.endsWith('Show')) ?? [];
  const keyboard = { endCoordinates: { screenY: 346 }, duration: 0 } as KeyboardEvent;
  await act(async () => show?.(keyboard));
  const shown = () => field.closest<HTMLElement>('[style*="translateY"]')?.style.transform;
  // Lifting the content wholly above the keyboard would take 612 - 346 = 266 and put the field at
  // 234 - 266 = -32, outside the window. With 218 its top stays at 16.
  await vi.waitFor(() => expect(shown()).toBe('translateY(-218px)'));
  places.mockRestore();
});

/** Without a network the mail doesn't go, and the address is taken out again. */
async function askInVain() {
  vi.spyOn(getApi(), 'requestLoginWithEmail').mockRejectedValueOnce(new TypeError('offline'));
  write('maya@studio.test');
  press('Continue');
  // The first toast is from the start without a network, the second from the mail. The second is
  // taken off the record, so that the final count of one fits every row.
  await vi.waitFor(() => expect(onToast).toHaveBeenCalledTimes(2));
  onToast.mock.calls.pop();
  // With the address empty on the start page the screen no longer counts as in use, so the tries
  // go on.
  write('');
}

// The last column tells whether the device is still signed in when the network returns after the
// user's step.
test.each<[string, () => unknown, boolean]>([
  ['signs in who waits for it', () => {}, true],
  ['signs in who has asked for a mail in vain', askInVain, true],
  ['leaves alone who writes an address', () => write('maya@studio.test'), false],
  ['leaves alone who goes by a provider', () => press('Continue with Google'), false],
  ['leaves alone who has a code', () => press('Join with a code'), false],
])('a link to a canvas that got no answer without an account %s', async (_, meanwhile, opens) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  stored.secure.set('device_token', 'device');
  stored.open.set('device_id', 'id');
  const board = { ...IdleBoard, boardId: 'b' };
  const boardWrapper = { boardId: 'b', isCreator: false, board };
  vi.spyOn(getApi(), 'openBoardByBoardId').mockResolvedValue({ boardWrapper });
  vi.spyOn(getApi(), 'listTeams').mockResolvedValue({ teams: [mockTeam] });
  // The first of three answers: the start fails, the try after the first network event fails too,
  // and the third would succeed.
  authUser.mockRejectedValueOnce(new TypeError('Network request failed'));
  const { store, initialData } = await start(`${getServerConfig().domain}smart.RECENT/b`);
  await providerButton();
  const findNetwork = async () => {
    // The page may just have been drawn.
    await act(async () => {});
    await act(async () => sendNativeEvent('networkStateChanged', { connected: true }));
  };

  // Queued before the event, because the event itself sets off the next try.
  authUser.mockRejectedValueOnce(new TypeError('Network request failed'));
  await findNetwork();
  await providerButton();
  authUser.mockResolvedValueOnce({ accessToken: 'device', sessionKey: '', user: mockUser });
  // The user acts between the failed try and the return of the network, which decides whether
  // there is a third try.
  await act(async () => meanwhile());
  await findNetwork();
  const isSignedIn = () => store.getState().auth.asyncState === AsyncStates.DONE;
  await vi.waitFor(() => expect(isSignedIn()).toBe(opens));
  expect(initialData.openBoardInfo).toEqual(opens ? { board } : null);
  // Two calls have failed by now; only a user who has turned to nothing gets the third. The single
  // toast shows that the repeated failure wasn't told again.
  expect(authUser).toHaveBeenCalledTimes(opens ? 3 : 2);
  expect(onToast).toHaveBeenCalledOnce();
});
