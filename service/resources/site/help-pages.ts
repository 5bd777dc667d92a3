import { document, html } from '../../http/html';
import { anyone } from '../../http/router';

/** Articles that the app links to. */
export const helpPageRoutes = [
  anyone('GET /how-to-import-pdf', () =>
    document(
      'Import a presentation as PDF',
      html`<p>Slides of any application can become a canvas, a page for each slide.</p>
<h2>Save the slides as PDF</h2>
<p>Open the presentation where it was made, and export it as PDF. Most applications have this in
their File menu, or offer PDF as a format when printing.</p>
<h2>Begin a canvas with it</h2>
<p>In the app, tap New canvas, then Presentations and Import PDF, and choose the file. A canvas can
have up to 100 pages.</p>
<h2>Add it to a canvas</h2>
<p>Open the canvas, tap the plus in the toolbar, then Files. The pages come before the open one.</p>`,
    ),
  ),
];
