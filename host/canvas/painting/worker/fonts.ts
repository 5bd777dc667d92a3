import { renewFonts } from '../ink/font';
import type { FontSource } from '../messages';

/** A worker has none of the page's fonts. */
const { fonts } = globalThis as Partial<FontFaceSource>;
/** A text in another font is better than none. */
const PATIENCE = 3000;
/** Milliseconds until a font is asked for again that could not be had. */
const PAUSE = 5000;

const faces = new Map<FontFace, FontSource>();
/** The load that has brought a letter, or will bring it. */
const loads = new Map<string, Promise<void>>();
/** Those that are not over yet. */
const running = new Set<Promise<void>>();
/** Texts have been painted that lacked letters. */
let isLate = false;

export const areLettersMissing = (): boolean => isLate;

export function addFonts(sources: readonly FontSource[]): void {
  for (const source of sources) addFace(source);
}

function addFace(source: FontSource) {
  const face = new FontFace(source.family, source.source, source.descriptors);
  faces.set(face, source);
  fonts?.add(face);
}

/**
 * Loads what a text needs, before any of its letters is painted. When that takes too long, it is
 * painted in another font; `arrived` is called as soon as it can be painted as it should be.
 */
export async function loadFonts(text: string, arrived: () => void): Promise<void> {
  const letters = [...new Set(text)];
  const unknown = letters.filter((letter) => !loads.has(letter));
  if (unknown.length > 0) begin(unknown, arrived);
  const needed = letters.flatMap((letter) => loads.get(letter) ?? []);
  if (!needed.some((load) => running.has(load))) return;
  const tooLate = new Promise((resolve) => setTimeout(resolve, PATIENCE));
  await Promise.race([Promise.all(needed), tooLate]);
  if (needed.some((load) => running.has(load))) isLate = true;
}

function begin(letters: readonly string[], arrived: () => void) {
  const load = loadLetters(letters.join('')).then(() => {
    running.delete(load);
    if (!isLate || running.size > 0) return;
    isLate = false;
    renewFonts();
    arrived();
  });
  running.add(load);
  for (const letter of letters) loads.set(letter, load);
}

async function loadLetters(letters: string): Promise<void> {
  try {
    await fonts?.load('16px "Fira Sans"', letters);
  } catch {
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
    // A font that has failed once fails for ever.
    for (const [face, source] of faces) {
      if (face.status !== 'error') continue;
      fonts?.delete(face);
      faces.delete(face);
      addFace(source);
    }
    await loadLetters(letters);
  }
}
