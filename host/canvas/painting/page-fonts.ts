/*
 * Reads the font-face rules of the document into plain strings and descriptors that can be sent to
 * a worker.
 */
import type { FontSource } from './messages';

/** The fonts of the page's style sheets, for workers, which have none of them. */
export const pageFonts = (): FontSource[] =>
  [...document.styleSheets].flatMap((sheet) =>
    [...sheet.cssRules].flatMap((rule) =>
      rule instanceof CSSFontFaceRule ? fontOf(rule.style, sheet.href ?? document.baseURI) : [],
    ),
  );

function fontOf(style: CSSFontFaceRule['style'], base: string): FontSource {
  const value = (name: string) => style.getPropertyValue(name);
  // Only the address inside url() is made absolute, against its style sheet, as a worker would
  // resolve it against another base. Quotes and format hints stay.
  const addressed = (match: string, address: string) =>
    match.replace(address, new URL(address, base).href);
  return {
    family: value('font-family').replaceAll(/^["']|["']$/g, ''),
    source: value('src').replaceAll(/url\(["']?([^"')]+)["']?\)/g, addressed),
    descriptors: {
      style: value('font-style') || 'normal',
      weight: value('font-weight') || 'normal',
      unicodeRange: value('unicode-range') || 'U+0-10FFFF',
    },
  };
}
