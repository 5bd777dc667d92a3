/*
 * Tests signing in and sessions over HTTP against a running service. One service serves the whole
 * file and nothing resets it between tests, so the tests that count boards use device ids and
 * addresses of their own. Mails are read from the service's dev tools, and confirming one is a
 * plain POST to its link. A `TestUser` stands for one client, which can change to another user by
 * opening a session with that user's token.
 */
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { type RunningService, startService } from '../../index';
import { devTool } from '../../testing/dev-tool';
import { TestUser } from '../../testing/test-user';

let service: RunningService;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
});
afterAll(() => service.close());

/**
 * Sends no cookie, like a client that has not signed in yet, and returns the parsed body without
 * the status.
 */
const post = async (path: string, record: unknown) => {
  const response = await fetch(service.url + path, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(record),
  });
  return response.json();
};

describe('signing in by e-mail', () => {
  test('waits for the mailed link, which the asking client cannot know', async () => {
    const maya = await TestUser.signIn(service, 'maya@harbour.example');
    const email = 'new.person@harbour.example';
    const asked = await post('/v1/users/registration', { email, guest_user_id: '' });
    expect(asked).toMatchObject({ email_status: 'normal' });
    // Asked three times with the same code: before the mail is read, after its page was merely
    // opened, and after it was confirmed.
    const check = () => post('/v1/users/registration/check', { check_code: asked.check_code });
    expect(await check()).toEqual({ validated: false });

    const { mails } = await (await fetch(`${service.url}/dev-tools/mails`)).json();
    const mail = mails.find((each: { to: string }) => each.to === email);
    // The asking client holds the check code, so a link that contained it could be worked out
    // without reading the mail.
    expect(mail.link).not.toContain(asked.check_code);
    // Opening the link only shows the question. The check after it must still say no, as nothing
    // but the POST confirms.
    const asks = await (await fetch(mail.link)).text();
    expect(asks).toContain(`waiting to sign in as ${email}`);
    expect(await check()).toEqual({ validated: false });

    expect((await fetch(mail.link, { method: 'POST' })).status).toBe(200);
    expect(await (await fetch(mail.link)).text()).toContain('You are signed in');
    const confirmed = await check();
    expect(confirmed.validated).toBe(true);
    // Opening a session proves that the token belongs to the new address. The display name is the
    // part before the at sign.
    const session = await maya.openSession(confirmed.access_token);
    expect(session.body.user).toMatchObject({ email, display_name: 'new.person' });
  });

  // The word serves as the device id, as the start of the address and in the test's title. The
  // flag decides whether the tablet opens its session with the first token or with one issued
  // later.
  test.each([
    ['once', false],
    ['twice', true],
  ])(
    'brings along what a tablet had without an account when that signs in %s',
    async (way, isAgain) => {
      const register = () => post('/v1/auth/mobile/ipad/users', { device_uuid: way });
      const device = await register();
      const maya = await TestUser.signIn(service, 'maya@harbour.example');
      // Signed in as Sam only to have a client; the next line moves it to the device's own user,
      // whose id the share below needs.
      const tablet = await TestUser.signIn(service, 'sam@harbour.example');
      const { user } = (await tablet.openSession(device.device_token)).body;
      const { board_id: starred } = (await tablet.call('POST /boards', { json: {} })).body;
      await tablet.call('PUT /boards/star', { query: { board_ids: starred } });
      // A board of Maya's, shared with the device's user, so that the tablet has one board of its
      // own and one lent to it.
      const { board_id: board_ids } = (await maya.call('POST /boards', { json: {} })).body;
      const share = { board_ids, user_ids: user.user_id, permission: 'write' };
      await maya.call('PUT /boards/grant_users', { query: share });
      const list = async (): Promise<Record<string, unknown>[]> => {
        const query = { channel_id: 'smart.ALL_BOARDS' };
        return (await tablet.call('GET /boards', { query })).body.boards;
      };
      // Turns each board into `true` for an own one or its permission for a shared one, and sorts
      // them, so that the order of the list does not matter.
      const rights = async () => {
        const boards = await list();
        return boards
          .map((board: Record<string, unknown>) => board.own || board.shared_perm)
          .sort();
      };

      const email = `${way}@harbour.example`;
      const { device_token } = device;
      // The device token ties this registration to the tablet, whose boards are to come along.
      const asked = await post('/v1/users/registration', { email, device_token });
      const { mails } = await (await fetch(`${service.url}/dev-tools/mails`)).json();
      await fetch(mails[0].link, { method: 'POST' });
      // The answer to the registration is sent back whole, since it carries the check code.
      const confirmed = await post('/v1/users/registration/check', asked);
      // The last strokes may still be on their way.
      expect(await rights()).toEqual([true, 'write']);
      // Fetched after the check has already issued a token, so in the second case the account has
      // two and the tablet uses the newer. In the first case the expression is false and the
      // confirmed token is taken.
      const again = isAgain && (await devTool(service, 'tokens', { email }));
      await tablet.openSession((again || confirmed).access_token);
      expect(await rights()).toEqual([true, 'write']);
      // The star was set by the device's user, so it has to come along with the board.
      const stars = (await list()).filter(({ favorite }) => favorite);
      expect(stars).toMatchObject([{ board_id: starred }]);

      // The same device id now leads to a user with no boards, since the former ones went to the
      // account.
      await tablet.openSession((await register()).device_token);
      expect(await rights()).toEqual([]);
      // A board made after the move. Another client then opens a session with the token used for
      // the confirmation, which must not take this board away from the tablet.
      await tablet.call('POST /boards', { json: {} });
      const later = await TestUser.signIn(service, email);
      await later.openSession(confirmed.access_token);
      expect(await rights()).toEqual([true]);
    },
  );

  // The first column is both title and device id, so each case has a tablet of its own. The second
  // tells whether the check is asked, which is what issues a token for the waiting client.
  test.each([
    ['nobody waits there for the answer to the mail', false],
    ['the answer was not used there', true],
  ])('leaves a tablet what it has when %s', async (device_uuid, isAnswered) => {
    const { device_token } = await post('/v1/auth/mobile/ipad/users', { device_uuid });
    const email = `elsewhere.${isAnswered}@harbour.example`;
    const [tablet, phone] = [
      await TestUser.signIn(service, 'sam@harbour.example'),
      await TestUser.signIn(service, email),
    ];
    await tablet.openSession(device_token);
    await tablet.call('POST /boards', { json: {} });
    const asked = await post('/v1/users/registration', { email, device_token });
    const { mails } = await (await fetch(`${service.url}/dev-tools/mails`)).json();
    await fetch(mails[0].link, { method: 'POST' });
    // Fetches the token but drops it: the tablet never opens a session with it.
    if (isAnswered) await post('/v1/users/registration/check', asked);
    // The phone signs in to the same account with a token of its own, which must not bring along
    // the tablet's board.
    await phone.openSession((await devTool(service, 'tokens', { email })).access_token);
    const query = { channel_id: 'smart.ALL_BOARDS' };
    const counts = [tablet, phone].map(async (user) => {
      return (await user.call('GET /boards', { query })).body.boards.length;
    });
    // One board stays on the tablet and none reaches the account.
    expect(await Promise.all(counts)).toEqual([1, 0]);
  });

  test('an address with single sign-on gets a page whose end leads back into the app', async () => {
    const asked = await post('/v1/users/registration', { email: 'ann@sso.example' });
    expect(asked).toMatchObject({ email_status: 'sso' });
    const returned = async (app: string) => {
      const form = new URLSearchParams({ app, email: 'ann@sso.example' });
      // The redirect is not followed, because it leads to an app's own scheme, which fetch cannot
      // open. The link is read from the header instead.
      const reply = await fetch(asked.sso_url, { method: 'POST', body: form, redirect: 'manual' });
      return reply.headers.get('location');
    };
    expect(await returned('ipad')).toMatch(/^plim-pad:\/\/auth\?access_token=\w+$/);
    expect(await returned('iphoneV3')).toMatch(/^plim-iphone:\/\/auth\?access_token=\w+$/);
    expect(await returned('android-phone')).toMatch(/^plim:\/\/auth\?access_token=\w+$/);
  });
});

describe('a session', () => {
  test('is refused for a wrong token with the status that sends clients to sign in', async () => {
    const user = await TestUser.signIn(service, 'maya@harbour.example');
    const refused = await user.openSession('wrong');
    expect(refused).toMatchObject({ status: 403, body: { error: 1003 } });
  });

  test('asks writers for its CSRF token, which a ping tells', async () => {
    const user = await TestUser.signIn(service, 'maya@harbour.example');
    // Makes the client send its next write without the token. The refusal must come from that
    // alone, as the session is still valid.
    user.forgetCsrfToken();
    const rename = () => user.call('PUT /users/me', { json: { display_name: 'Maya' } });
    expect(await rename()).toMatchObject({ status: 400, body: { error: 1008 } });
    // The ping is a read, so it is answered without the token and can give it back to a client
    // that has lost it.
    expect(await user.call('GET /ping')).toMatchObject({
      body: { status: 'valid_session', csrf_token: expect.any(String) },
    });
  });

  test('is open to pages of this machine only', async () => {
    // Sets the origin by hand, as a browser does for a page. An allowed origin is echoed in the
    // answer, any other is refused outright.
    const from = (origin: string) => fetch(`${service.url}/v1/ping`, { headers: { origin } });
    expect((await from('http://localhost:5173')).headers.get('access-control-allow-origin')).toBe(
      'http://localhost:5173',
    );
    expect((await from('https://elsewhere.example')).status).toBe(403);
  });
});
