import { document, html } from '../http/html';
import { notFound } from '../http/refusal';
import { anyone } from '../http/router';
import { confirmEmail } from '../records/sign-in';

/** Pages of the service's own site, outside the base path of the API. */
export const signInPageRoutes = [
  anyone('GET /sign-in/:secret', ({ world, at }) => {
    const user = confirmEmail(world, at.secret);
    if (!user) throw notFound('This sign-in link');
    return document(
      'You are signed in',
      html`<p>Go back to the app: it continues as ${user.displayName}.</p>`,
    );
  }),
];
