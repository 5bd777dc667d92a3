import { document, Html, html } from '../../http/html';
import { notFound } from '../../http/refusal';
import { file } from '../../http/reply';
import { anyone } from '../../http/router';
import { drawLandscape, LANDSCAPES, type LandscapeName } from '../../pictures/landscapes';

const landscapeNames = Object.keys(LANDSCAPES) as LandscapeName[];

const STYLE = `
.pictures { display: grid; grid-template-columns: repeat(auto-fill, minmax(10rem, 1fr)); gap: .75rem; width: 100%; }
.pictures img { width: 100%; height: auto; border-radius: .5rem; display: block; }
.pictures input { position: absolute; min-width: 0; margin: .6rem; }`;

const SCRIPT = `
const app = window.ReactNativeWebView ?? { postMessage: (text) => window.parent.postMessage(text, '*') };
const form = document.querySelector('form');
form.search.addEventListener('input', () => {
  for (const picture of form.querySelectorAll('label')) {
    picture.hidden = !picture.dataset.words.includes(form.search.value.trim().toLowerCase());
  }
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
  if (!exists) throw notFound('This address');
  return document(
    'A board for you',
    html`<p>Copy the address of this page and go to the app: it offers to open the board.</p>`,
  );
};

export const webPageRoutes = [
  /** The app embeds this page, which hands over the chosen pictures as a text. */
  anyone('GET /_new-image-search/', ({ world }) =>
    document(
      'Pictures',
      html`<form>
<input name="search" type="search" placeholder="Search pictures" aria-label="Search pictures">
<button>Insert</button>
<div class="pictures">${landscapeNames.map(
        (name) => html`<label data-words="${LANDSCAPES[name].words}">
<input type="checkbox" aria-label="${name}"><img alt="" src="${world.origin}/pictures/found/${name}">
</label>`,
      )}</div></form>
<style>${new Html(STYLE)}</style>
<script>${new Html(SCRIPT)}</script>`,
    ),
  ),
  anyone('GET /pictures/found/:name', ({ at }) => {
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
