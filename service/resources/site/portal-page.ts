import { document, html } from '../../http/html';
import { anyone } from '../../http/router';

/** Where the app sends those who manage a workspace. */
export const portalPageRoutes = [
  anyone('GET /portal/', ({ world }) =>
    document(
      'Workspaces',
      html`<p>A service that people work with lets them manage their workspaces here. This stand-in
has these, with members that stay as they are:</p>
<ul>${[...world.teams.values()].map(({ name }) => html`<li>${name}</li>`)}</ul>`,
    ),
  ),
];
