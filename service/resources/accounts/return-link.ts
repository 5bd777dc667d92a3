import { type Html, html } from '../../http/html';
import { redirect } from '../../http/reply';
import type { Call } from '../../http/router';

/**
 * Forms whose answer leads back into the app by a link of the app's own. A device's sign-in
 * browser follows the redirect; a page that opened this one in a window or a frame cannot see
 * it, and is handed the link as a message instead. The link signs its reader in, so that no page
 * from elsewhere may have it.
 */
export const returnForms = (action: string, ...forms: readonly Html[]): Html => html`
${forms.map((fields) => html`<form method="post" action="${action}">${fields}</form>`)}
<script>
const host = window.opener ?? (window.parent === window ? null : window.parent);
const { origin, hostname } = new URL(document.referrer || 'about:blank');
if (host && hostname === location.hostname) {
  document.addEventListener('submit', async (event) => {
    event.preventDefault();
    const body = new URLSearchParams(new FormData(event.target, event.submitter));
    const headers = { accept: 'application/json' };
    const reply = await fetch(event.target.action, { method: 'POST', body, headers });
    const { link } = await reply.json();
    host.postMessage({ type: 'return-link', link }, origin);
    document.querySelector('main').textContent = 'Done. You can go back to the app.';
  });
}
</script>`;

export const returnTo = ({ accept }: Pick<Call, 'accept'>, link: string) =>
  accept.includes('application/json') ? { link } : redirect(link);
