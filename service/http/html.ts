/*
 * Builds the service's HTML pages from templates that escape plain values. The `html` tag joins
 * fixed markup with values through `spell`, and its result is an `Html`, which can be nested in
 * another template without being escaped again. `document` wraps such content in the shared page
 * and turns it into a `Reply`.
 */
import { page, type Reply } from './reply';

const ESCAPES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};
/**
 * One pass over the text, so the ampersand of a fresh `&lt;` is not escaped again. Both quote
 * signs are covered, which lets a value stand inside a quoted attribute.
 */
export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => ESCAPES[sign] ?? '');

/** Markup that is safe to place into markup. */
export class Html {
  readonly text: string;

  /**
   * Nothing is escaped or checked here: whoever wraps a text vouches for it as markup.
   */
  constructor(text: string) {
    this.text = text;
  }
}

type Value = Html | string | number | readonly Html[];

/** A template for markup: every value is escaped unless it is markup itself. */
export function html(parts: TemplateStringsArray, ...values: readonly Value[]): Html {
  // Without a start value, `reduce` begins with the first part and index 1, so `values[index - 1]`
  // is the value between the two parts. The parts `<p>` and `</p>` with the value `a<b` give
  // `<p>a&lt;b</p>`.
  const text = parts.reduce(
    (before, part, index) => before + spell(values[index - 1] ?? '') + part,
  );
  return new Html(text);
}

function spell(value: Value): string {
  if (value instanceof Html) return value.text;
  if (typeof value === 'object') return value.map((each) => each.text).join('');
  return escapeHtml(String(value));
}

/** A whole page in the look that all pages of the service share. */
export const document = (title: string, content: Html, status = 200): Reply =>
  page(
    html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<link rel="icon" href="data:,">
<style>${new Html(STYLE)}</style>
<main>
<h1>${title}</h1>
${content}
</main>
</html>`.text,
    status,
  );

/**
 * Goes into the page wrapped as `Html`, because browsers don't decode entities inside a style
 * element: an escaped `li > .grow` would no longer be a selector.
 */
const STYLE = `
:root { color-scheme: light dark; --accent: #463ff4; --line: #8884; --soft: #8881; }
body { margin: 0; font: 16px/1.5 system-ui, sans-serif; }
main { max-width: 44rem; margin: 0 auto; padding: 2rem 1.25rem 4rem; }
h1 { font-size: 1.6rem; margin: 0 0 1rem; }
h2 { font-size: 1.1rem; margin: 2.5rem 0 .5rem; }
p { margin: .5rem 0; }
a { color: var(--accent); }
@media (prefers-color-scheme: dark) { a { color: #a9a5ff; } }
ul { list-style: none; margin: 0; padding: 0; width: 100%; }
li { display: flex; gap: .75rem; align-items: center; padding: .6rem 0; border-top: 1px solid var(--line); }
li > :first-child:not(img) , li > .grow { flex: 1; min-width: 0; overflow-wrap: anywhere; }
img { width: 40px; height: 40px; border-radius: 20px; }
small { display: block; opacity: .7; }
form { display: flex; flex-wrap: wrap; gap: .5rem; margin: .5rem 0; }
li form { margin: 0; }
input, select, button { font: inherit; padding: .45rem .7rem; border-radius: .5rem; border: 1px solid var(--line); background: var(--soft); color: inherit; }
input { flex: 1; min-width: 10rem; }
button { background: var(--accent); border-color: var(--accent); color: #fff; cursor: pointer; }
button.quiet { background: none; border-color: var(--line); color: inherit; }
:focus-visible { outline: 3px solid #a9a5ff; outline-offset: 2px; }
.code { width: 16rem; margin: 1.5rem 0; border-radius: .5rem; background: #fff; }
code { background: var(--soft); padding: .1rem .3rem; border-radius: .3rem; overflow-wrap: anywhere; }
`;
