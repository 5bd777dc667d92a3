import type { FontSource } from '../messages';

/** A worker has none of the page's fonts. */
const { fonts } = globalThis as Partial<FontFaceSource>;
/** A text in another font is better than none. */
const PATIENCE = 3000;
const loaded = new Set<string>();

export function addFonts(sources: readonly FontSource[]): void {
  for (const { family, source, descriptors } of sources) {
    fonts?.add(new FontFace(family, source, descriptors));
  }
}

/**
 * Loads what a text needs. This must be done before any of its letters is painted: a canvas that
 * once had to take another font for them keeps it.
 */
export async function loadFonts(text: string): Promise<void> {
  const letters = [...new Set(text)].filter((letter) => !loaded.has(letter));
  if (letters.length === 0) return;
  for (const letter of letters) loaded.add(letter);
  const tooLate = new Promise((resolve) => setTimeout(resolve, PATIENCE));
  await Promise.race([fonts?.load('16px "Fira Sans"', letters.join('')).catch(() => {}), tooLate]);
}
