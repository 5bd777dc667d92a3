import { document, html } from '../../http/html';
import { anyone } from '../../http/router';

/** What the app's sign-in and its feedback form link to. */
export const legalPageRoutes = [
  anyone('GET /terms-of-service/', () =>
    document(
      'Terms of Service',
      html`<p>This is a stand-in service for developing and trying out the app on one machine. It
asks you to agree to nothing, costs nothing and promises nothing.</p>
<p>Everything made here is lost when the service ends. Don’t keep work here that you need.</p>`,
    ),
  ),
  anyone('GET /privacy/', () =>
    document(
      'Privacy Policy',
      html`<p>What the app sends here stays in the memory of this process: it is neither written to
disk nor passed on, and gone when the service ends. The app keeps a copy of its own in the browser.</p>
<p>Nothing here is private. Whoever can open <a href="/">the page of this service</a> reads all
mails and can sign in as anybody, so enter no data that must stay secret.</p>`,
    ),
  ),
];
