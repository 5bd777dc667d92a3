import encodeQR from 'qr';
import { document, Html, html } from '../http/html';
import type { Reply } from '../http/reply';
import type { PendingDevice } from '../records/accounts';
import type { Board } from '../records/boards';
import type { World } from '../records/world';

/** A code for a phone to scan, and its text for phones without a camera. */
const scannable = (text: string): Html => html`
<figure class="code" role="img" aria-label="QR code">${new Html(encodeQR(text, 'svg'))}</figure>
<p><code>${text}</code></p>`;

/** What the web app shows for a board that somebody shares. */
export const sharedBoardPage = (world: World, board: Board): Reply =>
  document(
    board.name || 'Untitled',
    html`
<p>Scan this code on the phone to open the board.</p>
${scannable(JSON.stringify({ action: 'share', data: `${world.origin}/b/${board.linkId}` }))}`,
  );

/** The screen of a device that waits until the user of a phone lets it in. */
export function waitingDevicePage(world: World, { requestId, accessToken }: PendingDevice): Reply {
  if (accessToken) {
    const token = world.accessTokens.get(accessToken);
    const name = world.users.get(token?.userId ?? '')?.displayName ?? 'Somebody';
    return document(`${name} is signed in`, html`<p>This device now acts for them.</p>`);
  }
  return document(
    'Waiting for a phone',
    html`
<p>Scan this code on the phone to sign in here.</p>
${scannable(JSON.stringify({ action: 'login', data: requestId }))}
${new Html('<script>setTimeout(() => location.reload(), 1000)</script>')}`,
  );
}
