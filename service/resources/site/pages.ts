/*
 * Serves the pages that a browser or a frame in the app opens: a picture search with its fonts and
 * pictures, and a short notice for links to boards. The search page is one document with its style
 * and script inside; the script filters and collects pictures in the browser and hands the choice
 * to the app as a message. Its pictures and fonts are then fetched through the other routes here.
 * Links to boards are only tested for existence, without asking who calls.
 */
import { readFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { document, Html, html } from '../../http/html';
import { notFound } from '../../http/refusal';
import { file } from '../../http/reply';
import { anyone } from '../../http/router';
import { drawLandscape, LANDSCAPES, type LandscapeName } from '../../pictures/landscapes';

/**
 * Object.keys is typed as plain strings, hence the cast. The same list fills the search page and
 * decides which names the picture route accepts, so the two cannot differ.
 */
const landscapeNames = Object.keys(LANDSCAPES) as LandscapeName[];

/**
 * The weight becomes part of a file name, so the route lets through only the two known weights
 * before it calls this. Module resolution finds the package wherever it is installed.
 */
const fontFile = (weight: string) =>
  fileURLToPath(
    import.meta.resolve(`@fontsource/fira-sans/files/fira-sans-latin-${weight}-normal.woff2`),
  );

/** Like the dialog of the app in which it stands. */
const STYLE = `
@font-face { font-family: 'Fira Sans'; font-weight: 400; src: url(/fonts/400); }
@font-face { font-family: 'Fira Sans'; font-weight: 500; src: url(/fonts/500); }
:root { --ground: #fff; --frame: light-dark(#e5e5e5, #434343); --focus: light-dark(#405eff, #8fafff); background: var(--ground); }
body { font-family: 'Fira Sans', system-ui, sans-serif; }
h1 { display: none; }
main { max-width: none; padding: 0 0 1rem; }
form { margin: 0; gap: 0; }
.bar { position: sticky; top: 0; z-index: 1; display: flex; gap: .75rem; width: 100%; padding: 1rem 1.5rem; background: var(--ground); }
.bar, .bar > *, .pictures { box-sizing: border-box; }
.bar > * { height: 2.5rem; border-radius: .25rem; }
.bar input { flex: 1; min-width: 0; padding: 0 .75rem; border-color: var(--frame); background: none; }
.bar input:focus { outline: none; border-color: var(--focus); }
.bar button { flex: none; padding: 0 1.25rem; border: 0; font-weight: 500; }
.pictures { display: grid; grid-template-columns: repeat(auto-fill, minmax(10rem, 1fr)); gap: .75rem; width: 100%; padding: 0 1.5rem; }
.pictures label { position: relative; cursor: pointer; }
.pictures img { width: 100%; height: auto; aspect-ratio: 3 / 2; border-radius: .25rem; display: block; }
.pictures input { position: absolute; min-width: 0; width: 1.25rem; height: 1.25rem; margin: .6rem; accent-color: var(--accent); }
.pictures :checked + img { outline: 3px solid var(--accent); }
button:disabled { opacity: .2; cursor: default; }`;

/**
 * Messages go both ways as JSON text. The app may send {type: 'dark_mode', enabled}; text that
 * does not parse is ignored. Back goes an array with the address and natural size of each ticked
 * picture, including those that the search hides at that moment. The search lowers the case of the
 * input only, so the words of a landscape must be in lower case to be found. Each img has to
 * follow its checkbox directly, for the script as for the style. A display rule for the labels
 * would override their hidden attribute.
 */
const SCRIPT = `
const app = window.ReactNativeWebView ?? { postMessage: (text) => window.parent.postMessage(text, '*') };
const form = document.querySelector('form');
const showTheme = (isDark) => {
  document.documentElement.style.colorScheme = isDark ? 'dark' : 'light';
  document.documentElement.style.setProperty('--ground', isDark ? '#000' : '#fff');
};
// The app names no language: the page speaks that of the device, which a frame is named after.
if ((window.name || navigator.language).startsWith('zh')) {
  document.documentElement.lang = 'zh';
  form.search.placeholder = form.search.ariaLabel = '搜索图片';
  form.insert.textContent = '插入';
}
showTheme(new URLSearchParams(location.search).get('dark-mode') === 'true');
window.addEventListener('message', ({ data }) => {
  try {
    const { type, enabled } = JSON.parse(data);
    if (type === 'dark_mode') showTheme(enabled);
  } catch {}
});
form.search.addEventListener('input', () => {
  for (const picture of form.querySelectorAll('label')) {
    picture.hidden = !picture.dataset.words.includes(form.search.value.trim().toLowerCase());
  }
});
form.addEventListener('change', () => {
  form.insert.disabled = !form.querySelector(':checked');
});
form.addEventListener('submit', (event) => {
  event.preventDefault();
  const chosen = [...form.querySelectorAll(':checked')].map((box) => {
    const { src: url, naturalWidth: width, naturalHeight: height } = box.nextElementSibling;
    return { type: 'image/png', url, width, height };
  });
  app.postMessage(JSON.stringify(chosen));
});`;

/** What the web site shows for a link that the app reads itself. */
const boardPage = (exists: boolean) => {
  // The refusal sits here so that each kind of board link answers alike when its board is missing.
  if (!exists) throw notFound('This address');
  return document(
    'A board for you',
    html`<p>Copy the address of this page and go to the app: it offers to open the board.</p>`,
  );
};

/**
 * The patterns with a fixed first part stand before /:channel/:boardId, which has as many segments
 * and would also fit /fonts/400. For /b/:linkId the difference is in the lookup: a link identifier
 * is compared with each board's linkId, while the later routes use the board's own identifier as
 * key.
 */
export const webPageRoutes = [
  /** The app embeds this page, which hands over the chosen pictures as a text. */
  anyone('GET /_new-image-search/', ({ world }) =>
    document(
      'Pictures',
      html`<form>
<div class="bar">
<input name="search" type="search" placeholder="Search pictures" aria-label="Search pictures">
<button name="insert" disabled>Insert</button>
</div>
<div class="pictures">${landscapeNames.map(
        (name) => html`<label data-words="${LANDSCAPES[name].words}">
<input type="checkbox" aria-label="${name}"><img alt="" src="${world.origin}/pictures/found/${name}">
</label>`,
      )}</div></form>
<style>${new Html(STYLE)}</style>
<script>${new Html(SCRIPT)}</script>`,
    ),
  ),
  anyone('GET /fonts/:weight', async ({ at }) => {
    // These are the weights that the style of the search page declares; a further one needs a
    // change in both places.
    if (at.weight !== '400' && at.weight !== '500') throw notFound('The font');
    return file('font/woff2', await readFile(fontFile(at.weight)));
  }),
  anyone('GET /pictures/found/:name', ({ at }) => {
    // Searching the list, rather than looking the name up in LANDSCAPES, keeps out names that
    // every object inherits, such as constructor. It also gives the name its narrow type.
    const name = landscapeNames.find((each) => each === at.name);
    if (!name) throw notFound('The picture');
    return file('image/png', drawLandscape(name));
  }),

  anyone('GET /b/:linkId', ({ world, at }) =>
    boardPage([...world.boards.values()].some((board) => board.linkId === at.linkId)),
  ),
  anyone('GET /:channel/:boardId', ({ world, at }) => boardPage(world.boards.has(at.boardId))),
  anyone('GET /:channel/:boardId/:pageId', ({ world, at }) =>
    boardPage(world.boards.has(at.boardId)),
  ),
];
