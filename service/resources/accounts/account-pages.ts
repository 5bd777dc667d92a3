import { eraseUser } from '../../actions/erase-user';
import { confirmEmail } from '../../actions/sign-in';
import { document, html } from '../../http/html';
import { notFound } from '../../http/refusal';
import { anyone, type Call } from '../../http/router';
import { checkMayLeave } from './users';

function leavingUser({ world }: Call, secret: string) {
  const farewell = world.farewells.get(secret);
  const user = farewell && world.users.get(farewell.userId);
  if (!user) throw notFound('This link');
  return user;
}

/** The pages to which the links in mails lead. */
export const accountPageRoutes = [
  anyone('GET /sign-in/:secret', ({ world, at }) => {
    const user = confirmEmail(world, at.secret);
    if (!user) throw notFound('This sign-in link');
    return document(
      'You are signed in',
      html`<p>Go back to the app: it continues as ${user.displayName}.</p>`,
    );
  }),

  anyone('GET /delete-account/:secret', (call) =>
    document(
      'Delete your account',
      html`<p>All boards and folders of ${leavingUser(call, call.at.secret).email} go for good.</p>
<form method="post"><button>Delete the account</button></form>`,
    ),
  ),
  anyone('POST /delete-account/:secret', (call) => {
    const user = leavingUser(call, call.at.secret);
    checkMayLeave(call.world, user);
    eraseUser(call.world, user);
    return document('Your account is deleted', html`<p>You can close this page.</p>`);
  }),
];
