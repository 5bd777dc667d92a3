/*
 * Answers the links in mails, for signing in and for deleting an account. The secret in the path
 * is looked up anew for each request and leads to the waiting record; if it leads nowhere, the
 * answer is notFound. GET shows what would happen, and the form posts to the same address, where
 * the deed is done.
 */
import { eraseUser } from '../../actions/erase-user';
import { confirmEmail, pendingEmail } from '../../actions/sign-in';
import { document, html } from '../../http/html';
import { notFound } from '../../http/refusal';
import { anyone, type Call } from '../../http/router';
import type { User } from '../../records/accounts';
import { checkMayLeave } from './users';

function waiting({ world }: Call, secret: string) {
  const pending = pendingEmail(world, secret);
  if (!pending) throw notFound('This sign-in link');
  return pending;
}

/**
 * Fails for an expired farewell and also when the account is gone before its link expires.
 */
function leavingUser({ world }: Call, secret: string) {
  const farewell = world.farewells.get(secret);
  const user = farewell && world.users.get(farewell.userId);
  if (!user) throw notFound('This link');
  return user;
}

const signedInPage = ({ displayName }: User) =>
  document('You are signed in', html`<p>Go back to the app: it continues as ${displayName}.</p>`);

/** The pages to which the links in mails lead. */
export const accountPageRoutes = [
  // Programs that look through mails open their links, too, and so may somebody who never asked.
  anyone('GET /sign-in/:secret', (call) => {
    const { email, user } = waiting(call, call.at.secret);
    // With a user there is nothing left to confirm, so opening the link again shows the result
    // instead of the form.
    if (user) return signedInPage(user);
    return document(
      'Sign in',
      html`<p>A device is waiting to sign in as ${email}.</p>
<p>If it isn’t yours, close this page.</p>
<form method="post"><button>Sign in</button></form>`,
    );
  }),
  anyone('POST /sign-in/:secret', (call) =>
    signedInPage(confirmEmail(call.world, waiting(call, call.at.secret))),
  ),

  anyone('GET /delete-account/:secret', (call) =>
    document(
      'Delete your account',
      html`<p>All boards and folders of ${leavingUser(call, call.at.secret).email} go for good.</p>
<form method="post"><button>Delete the account</button></form>`,
    ),
  ),
  anyone('POST /delete-account/:secret', (call) => {
    const user = leavingUser(call, call.at.secret);
    // Checked again because the user may own a workspace by now. It throws, so it must come before
    // anything is erased.
    checkMayLeave(call.world, user);
    eraseUser(call.world, user);
    return document('Your account is deleted', html`<p>You can close this page.</p>`);
  }),
];
