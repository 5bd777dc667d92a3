/*
 * Lets a signed-in user connect cloud drives and hands out the tokens for them. Connecting takes
 * two steps: a signed-in request stores a consent in `world.consents` under a random secret, and
 * the pages at that secret turn the consent into a grant in `user.drives`. The other routes read
 * or change that map, which holds at most one grant for a drive app. Which drive is the default is
 * kept as a flag on the grants themselves, so the routes that add, choose or remove a grant must
 * keep the flags in step.
 */
import { document, html } from '../../http/html';
import { ErrorCode, notFound, Refusal } from '../../http/refusal';
import { anyone, signedIn } from '../../http/router';
import type { User } from '../../records/accounts';
import { DriveApp, type Grant } from '../../records/drives';
import { newSecret } from '../../records/ids';
import { returnForms, returnTo } from './return-link';

const HOUR = 3_600_000;
const MINUTE = 60_000;

const NAMES: Readonly<Record<DriveApp, string>> = {
  google: 'Google Drive',
  onedrive: 'OneDrive',
  dropbox: 'Dropbox',
  box: 'Box',
};

const newToken = () => ({ accessToken: newSecret(), expiresAt: Date.now() + HOUR });

/**
 * Compares the path segment with the values of the enum, so that an unknown name ends in a
 * not-found refusal before any map is read or changed.
 */
function driveApp(name: string): DriveApp {
  const app = Object.values(DriveApp).find((each) => each === name);
  if (!app) throw notFound('The drive');
  return app;
}

export const driveRoutes = [
  signedIn('GET /oauth/app/all', ({ user }) =>
    [...user.drives.values()].map((grant) => ({
      app: grant.app,
      email: grant.email,
      default: grant.isDefault,
    })),
  ),
  signedIn('GET /oauth/app/:app', ({ user, at }) => {
    const grant = user.drives.get(driveApp(at.app));
    if (!grant) {
      throw new Refusal(404, 'the drive is not connected', ErrorCode.DRIVE_NOT_CONNECTED);
    }
    if (grant.isWithdrawn) {
      throw new Refusal(403, 'the drive asks for a new consent', ErrorCode.DRIVE_TOKEN_INVALID);
    }
    // Changes the stored grant in place, so calls within the next hour get the same token again. A
    // token that expires at this very millisecond already counts as expired.
    if (grant.expiresAt <= Date.now()) Object.assign(grant, newToken());
    return {
      user_id: user.id,
      app: grant.app,
      token: {
        access_token: grant.accessToken,
        expiry: new Date(grant.expiresAt).toISOString(),
        perm: grant.permission,
      },
    };
  }),

  signedIn('GET /oauth/app-r/:provider', ({ world, user, at }) => {
    const app = driveApp(at.provider);
    const secret = newSecret();
    const expiresAt = Date.now() + 10 * MINUTE;
    // The user's id is kept beside the secret, because the consent pages are open without a
    // sign-in and learn from here whose drive it is.
    world.consents.set(secret, { app, userId: user.id, expiresAt });
    return { redirect: `${world.origin}/consent/${secret}` };
  }),

  signedIn('PUT /oauth/app-default/:app', ({ user, at }) => {
    const chosen = driveApp(at.app);
    if (!user.drives.has(chosen)) throw notFound('The connected drive');
    // Writes the flag on every grant, so the former default is cleared in the same pass. Without
    // the check above, choosing an unconnected drive would leave the user with no default.
    for (const grant of user.drives.values()) grant.isDefault = grant.app === chosen;
  }),
  signedIn('DELETE /oauth/app-disconnect/:name', ({ user, at }) => {
    const app = driveApp(at.name);
    // Has to be read before the delete, which takes the flag away together with the grant.
    const wasDefault = user.drives.get(app)?.isDefault;
    user.drives.delete(app);
    // The client offers no other drive than the default one.
    const [next] = user.drives.values();
    // Maps keep the order of insertion, so the longest connected drive takes over. With google,
    // box and dropbox connected in that order and google the default, disconnecting google makes
    // box the default.
    if (wasDefault && next) next.isDefault = true;
  }),
];

/** Of one's work and one's own: both reach the same mailbox, so that nobody else can have them. */
function accountsOf({ id, email }: User): readonly [string, string] {
  const address = email || `${id}@drives.example`;
  return [address, address.replace('@', '+private@')];
}

/** Leads back into the app; whoever refused comes without a token. */
const DONE = 'plim-pad://app_oauth_done?token=';

/** The pages on which a user consents that the client may use a drive. */
export const consentRoutes = [
  anyone('GET /consent/:secret', ({ world, at }) => {
    const consent = world.consents.get(at.secret);
    const user = consent && world.users.get(consent.userId);
    if (!user) throw notFound('This request for consent');
    return document(
      `Connect ${NAMES[consent.app]}`,
      html`<p>The app asks to read and change the files in the ${NAMES[consent.app]} of
${user.displayName}.</p>
${returnForms(
  `/consent/${at.secret}`,
  html`<select name="account" aria-label="Account">${accountsOf(user).map(
    (email) => html`<option>${email}</option>`,
  )}</select>
<button>Allow</button> <button class="quiet" name="refused" value="yes">Don’t allow</button>`,
)}`,
    );
  }),
  anyone('POST /consent/:secret', (call) => {
    const { world, at } = call;
    const consent = world.consents.get(at.secret);
    const user = consent && world.users.get(consent.userId);
    if (!user) throw notFound('This request for consent');
    // Spent before the answer is looked at, so a refusal uses the request up too and the same form
    // cannot be sent twice.
    world.consents.delete(at.secret);
    if (call.body.has('refused')) return returnTo(call, DONE);
    const accounts = accountsOf(user);
    // An account that is not one of the two offered falls back to the first. Connecting an app
    // again keeps its default flag, while a new app becomes the default only if the user has no
    // drive yet.
    const grant: Grant = {
      app: consent.app,
      email: accounts.find((email) => email === call.body.text('account')) ?? accounts[0],
      ...newToken(),
      permission: 'edit',
      isDefault: user.drives.get(consent.app)?.isDefault ?? user.drives.size === 0,
      isWithdrawn: false,
    };
    user.drives.set(consent.app, grant);
    return returnTo(call, `${DONE}${newSecret()}`);
  }),
];
