import {
  groundOf,
  type Item,
  inkFor,
  isTooLong,
  magnetKey,
  mergedText,
  type PageChange,
  type Point,
  pieceBetween,
  place,
  type Rect,
  scaleOf,
  sizeOf,
} from '#drawing';
import * as pb from '#protocol';
import { keptOn } from '../editing/bounds';
import type { EditedPage } from '../editing/edited-page';
import { Lull } from '../lull';
import { showNotice } from '../pages';
import type { Painter } from '../painting/painter';
import { wholePixel } from '../painting/view';
import { texts } from '../texts';
import { panned } from '../viewport/camera';
import type { Viewport } from '../viewport/viewport';
import { textOf, textPlace, withWords } from './object-text';

interface Place {
  readonly element: HTMLElement;
  readonly page: EditedPage;
  readonly painter: Painter;
  readonly viewport: Viewport;
  /** Where the board ends, if it does. */
  bounds(): Rect | undefined;
  /** Typing has begun or ended. */
  changed(isOpen: boolean): void;
}

interface Entry {
  readonly field: HTMLTextAreaElement;
  readonly key: string;
  /** The object as it stands on the page; nothing while it is new, or once somebody has deleted it. */
  from: pb.Magnet | undefined;
  /** The same with the text of the field. */
  magnet: pb.Magnet;
  /** The text that the page had last. */
  known: string;
  hasTyped: boolean;
  /** Signs are being put together from several keys: the field must be left alone. */
  isComposing: boolean;
}

/** In points, between a text and the keyboard below it. */
const MARGIN = 24;
/** In milliseconds: whoever writes for longer must not lose it all when the device fails. */
const THINKING = 3000;
const PATIENCE = 15_000;

/** Lets the user type where the text stands: in a field above the canvas, which shows all but the text. */
export class TextEntry {
  readonly #place: Place;
  readonly #pause = new Lull(THINKING, PATIENCE);
  #entry: Entry | undefined;

  constructor(place: Place) {
    this.#place = place;
  }

  get isOpen(): boolean {
    return this.#entry !== undefined;
  }

  /** Must be called while a touch is being handled, or some tablets show no keyboard. */
  open(magnet: pb.Magnet, { isNew = false } = {}): void {
    this.close();
    const field = document.createElement('textarea');
    field.className = magnet.hasText() ? 'text-entry free' : 'text-entry';
    const known = textOf(magnet).getContent();
    field.value = known;
    field.ariaLabel = texts().text;
    const entry: Entry = {
      ...{ field, magnet, known, hasTyped: false, isComposing: false },
      key: magnetKey(magnet.getMagnetId()),
      from: isNew ? undefined : magnet,
    };
    this.#entry = entry;
    field.addEventListener('input', () => this.#type(field.value));
    field.addEventListener('compositionstart', () => {
      entry.isComposing = true;
    });
    field.addEventListener('compositionend', () => {
      entry.isComposing = false;
      this.follow();
    });
    field.addEventListener('keydown', (event) => {
      // The application has shortcuts for single keys.
      event.stopPropagation();
      if (event.key === 'Escape') this.close();
    });
    // Here a touch only moves the caret.
    field.addEventListener('pointerdown', (event) => event.stopPropagation());
    field.addEventListener('blur', () => {
      // Somebody who only looks into another window goes on here afterwards.
      if (document.activeElement !== field) this.close();
    });
    this.#place.element.append(field);
    this.look();
    this.#repaint(entry.key);
    field.focus({ preventScroll: true });
    this.#watchKeyboard(field);
    field.setSelectionRange(field.value.length, field.value.length);
    this.#place.changed(true);
  }

  /** Takes what was typed. */
  close(): void {
    const entry = this.#entry;
    if (!entry) return;
    const { from, magnet } = entry;
    const { page, bounds } = this.#place;
    this.#leave(entry, () => {
      if (!isNothing(entry)) page.change([{ from, to: keptOn(bounds(), magnet) }]);
      else if (from) page.change([{ from }]);
      else page.stopStreaming();
    });
  }

  #leave(entry: Entry, work = () => {}) {
    this.#entry = undefined;
    this.#pause.cancel();
    work();
    this.#repaint(entry.key);
    if (document.activeElement === entry.field) this.#focusCanvas();
    entry.field.remove();
    this.#place.changed(false);
  }

  /** What is typed next is for what is selected, not for a button nearby. */
  #focusCanvas() {
    const { element } = this.#place;
    element.tabIndex = -1;
    element.style.outline = 'none';
    element.focus({ preventScroll: true });
  }

  /** Puts on the page what was typed so far. */
  keep(): void {
    const entry = this.#entry;
    if (!entry || isNothing(entry)) return;
    const { from, magnet } = entry;
    entry.from = magnet;
    entry.known = textOf(magnet).getContent();
    this.#place.page.change([{ from, to: magnet }]);
  }

  /** Others may write on the same object, move it or delete it, while the field is open. */
  follow(): void {
    const entry = this.#entry;
    if (!entry || entry.isComposing) return;
    const { field, from, known } = entry;
    const now = this.#place.page.content.get(entry.key)?.content;
    if (now === from) return;
    if (!(now instanceof pb.Magnet)) {
      // With what was typed, it comes back in the end.
      entry.from = undefined;
      if (from && !entry.hasTyped) this.#leave(entry);
      return;
    }
    entry.from = now;
    entry.known = textOf(now).getContent();
    const { words, start, end } = pieceBetween(
      field.value,
      mergedText(entry.known, known, field.value),
    );
    field.setRangeText(words, start, end, 'preserve');
    entry.magnet = typedOn(now, field.value);
    this.look();
  }

  /** Keeps the field where the object is seen. */
  look(): void {
    if (!this.#entry) return;
    const { field, magnet } = this.#entry;
    const { frame, layout } = textPlace(magnet);
    const { camera } = this.#place.viewport;
    const text = textOf(magnet);
    const isFree = magnet.hasText() && text.getWidth() === 0;
    const x = magnet.getPositionX() * camera.zoom - atWholePixel(camera.x * camera.zoom);
    const y = magnet.getPositionY() * camera.zoom - atWholePixel(camera.y * camera.zoom);
    const scale = camera.zoom * scaleOf(magnet);
    const ink = text.getColor() || inkFor(groundOf(magnet, this.#place.painter.ground));
    // There must be room for the caret behind the last letter.
    const width = frame.right - frame.left + (isFree ? layout.size / 2 : 0);
    // The field covers the whole object: whoever taps there goes on writing.
    const [right, bottom] = sizeOf(magnet).map((side) => side / 2) as [number, number];
    const padding = [
      frame.top + bottom,
      right - frame.right,
      bottom - frame.bottom,
      frame.left + right,
    ];
    field.style.cssText = `
      width: ${width}px; height: ${layout.height}px; font-size: ${layout.size}px;
      padding: ${padding.map((side) => `${Math.max(side, 0)}px`).join(' ')};
      text-align: ${['start', 'center', 'end'][text.getAlign()]};
      white-space: ${isFree ? 'pre' : 'pre-wrap'}; --scale: ${scale};
      transform: translate(${x}px, ${y}px) rotate(${magnet.getRotation()}deg) scale(${scale})
        translate(${-right}px, ${-bottom}px)`;
    // By itself: whoever wrote the text may have put other styles behind its colour.
    field.style.color = ink;
    if (text.getFontFamily()) field.style.fontFamily = `"${text.getFontFamily()}", "Fira Sans"`;
  }

  /** A change of the page as it is to be painted: the text in the field is not to be seen twice. */
  veil(change: PageChange): PageChange {
    return { ...change, items: change.items.map((item) => this.#veiled(item)) };
  }

  /** A keyboard on the screen must not cover what is typed. */
  #watchKeyboard(field: HTMLElement) {
    const { viewport } = this.#place;
    const visible = window.visualViewport;
    const lift = () => {
      if (!visible || !field.isConnected) return visible?.removeEventListener('resize', lift);
      const covered =
        field.getBoundingClientRect().bottom + MARGIN - visible.offsetTop - visible.height;
      if (covered > 0) viewport.jump(panned(viewport.camera, [0, -covered]));
    };
    visible?.addEventListener('resize', lift);
  }

  #type(words: string) {
    const entry = this.#entry;
    if (!entry) return;
    const { from, magnet: former } = entry;
    const before = textOf(former).getContent();
    if (isTooLong(words) && words.length > before.length) {
      entry.field.value = before;
      showNotice('tooLarge');
      return;
    }
    entry.hasTyped = true;
    entry.magnet = typedOn(from ?? former, words);
    this.look();
    this.#place.page.stream([{ from, to: entry.magnet }]);
    this.#pause.await(() => this.keep());
  }

  #repaint(key: string) {
    const item = this.#place.page.content.get(key);
    if (!item) return;
    const change = { items: [item], removed: [], layers: false, background: false };
    this.#place.painter.change(this.veil(change));
  }

  #veiled(item: Item): Item {
    const { content, key } = item;
    const isTyped = content instanceof pb.Magnet && key === this.#entry?.key;
    return isTyped ? { ...item, content: withWords(content, '') } : item;
  }
}

/** The page is painted from there on: the text must not move when it gets its place on it. */
const atWholePixel = (place: number) => wholePixel(place * devicePixelRatio) / devicePixelRatio;

/** Notes and shapes can be without a text, if they are still there. */
const isNothing = ({ from, magnet }: Entry): boolean =>
  textOf(magnet).getContent().trim() === '' && (magnet.hasText() || !from);

/** The same object with these words on it. */
function typedOn(magnet: pb.Magnet, words: string): pb.Magnet {
  if (textOf(magnet).getContent() === words) return magnet;
  const typed = withWords(magnet, words);
  return typed.hasText() ? grown(magnet, typed) : typed;
}

/** A text grows to the right and downwards. */
function grown(before: pb.Magnet, after: pb.Magnet): pb.Magnet {
  const { layout } = textPlace(after);
  after.getText()?.setHeight(layout.height);
  const [x, y] = place(before, cornerOf(before));
  const [left, top] = place(after, cornerOf(after));
  return after
    .setPositionX(after.getPositionX() + x - left)
    .setPositionY(after.getPositionY() + y - top);
}

function cornerOf(magnet: pb.Magnet): Point {
  const [width, height] = sizeOf(magnet);
  return [-width / 2, -height / 2];
}
