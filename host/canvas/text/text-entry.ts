import {
  begun,
  type Content,
  groundOf,
  type Item,
  inkFor,
  isTooLong,
  magnetKey,
  mergedText,
  type PageChange,
  type Piece,
  type Point,
  pieceBetween,
  type Rect,
  rectAround,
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
import { panned, toView } from '../viewport/camera';
import type { Viewport } from '../viewport/viewport';
import { caretIn, textOf, textPlace, withWords, wordsOn } from './object-text';
import { typedOn } from './typed-on';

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
  /** The object as it stands on the page, without what others are just doing to it. */
  from: pb.Magnet;
  /** Not while it is new, or once somebody has deleted it. */
  isOnPage: boolean;
  /** The same as others make it at this moment, if it can be seen. */
  seen: Content | undefined;
  /** As it is seen here: with the text of the field. */
  shown: pb.Magnet;
  /** The text of the object with what was typed here, and nothing that others are still typing. */
  own: string;
  /** The part of that which is not on the page yet. */
  written: Span | undefined;
  hasTyped: boolean;
  /** Signs are being put together from several keys: the field must be left alone. */
  isComposing: boolean;
}

interface Span {
  readonly start: number;
  readonly end: number;
}

interface Edit {
  readonly from?: pb.Magnet;
  readonly to: pb.Magnet;
}

/** In points, between a text and the keyboard below it, and between the caret and the edge of the view. */
const MARGIN = 24;
/** What the tabulator puts in: a sign of its own would be painted narrower than the field shows it. */
const TAB = '    ';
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
    const { page } = this.#place;
    const key = magnetKey(magnet.getMagnetId());
    const settled = page.settled.get(key)?.content;
    const isOnPage = settled instanceof pb.Magnet;
    const field = document.createElement('textarea');
    field.className = magnet.hasText() ? 'text-entry free' : 'text-entry';
    field.value = wordsOn(magnet);
    field.ariaLabel = texts().text;
    // What somebody else has only just begun to write is not on the page yet.
    const from = isOnPage ? settled : isNew ? magnet : withWords(magnet, '');
    const entry: Entry = {
      ...{ field, key, from, isOnPage, hasTyped: false, isComposing: false },
      own: wordsOn(from),
      written: undefined,
      seen: page.content.get(key)?.content,
      shown: magnet,
    };
    this.#entry = entry;
    field.addEventListener('input', () => this.#type(field.value));
    field.addEventListener('compositionstart', () => {
      entry.isComposing = true;
    });
    field.addEventListener('compositionend', () => {
      entry.isComposing = false;
      if (entry.written) this.#write(entry, [entry.own]);
      this.follow();
    });
    field.addEventListener('keydown', (event) => {
      // The application has shortcuts for single keys.
      event.stopPropagation();
      // An input method takes these for itself.
      if (event.isComposing) return;
      if (event.key === 'Escape') this.close();
      if (event.key === 'Tab') {
        event.preventDefault();
        if (!event.shiftKey) document.execCommand('insertText', false, TAB);
      }
    });
    field.addEventListener('keyup', ({ key }) => {
      if (/^(Arrow|End|Home|Page)/.test(key)) this.#followCaret();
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
    const { page, bounds } = this.#place;
    const edit = this.#editOf(entry);
    const { from, to } = edit;
    if (page.page.isDeleted && entry.hasTyped) showNotice('pageDeleted', entry.own);
    this.#leave(entry, () => {
      if (!isNothing(edit)) page.change([asChange({ from, to: keptOn(bounds(), to) })]);
      else if (from) page.change([{ from }]);
      else page.stopStreaming();
    });
  }

  #leave(entry: Entry, work = () => {}) {
    this.#entry = undefined;
    this.#pause.cancel();
    work();
    const { page, painter } = this.#place;
    // It is seen above the page until it is painted there with its text.
    painter.live(entry.key, page.content.get(entry.key)?.content);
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
    if (!entry?.written) return;
    const edit = this.#editOf(entry);
    if (isNothing(edit)) return;
    entry.from = edit.to;
    entry.written = undefined;
    this.#place.page.change([asChange(edit)]);
    this.#settle(entry);
    entry.own = wordsOn(entry.from);
  }

  /** Others may write on the same object, move it or delete it, while the field is open. */
  follow(): void {
    const entry = this.#entry;
    if (!entry || entry.isComposing) return;
    const { field, from, seen, own } = entry;
    this.#settle(entry);
    if (entry.from === from && entry.seen === seen) return;
    if (!entry.seen && !entry.isOnPage) {
      // With what was typed, it comes back in the end.
      if (seen && !entry.hasTyped) this.#leave(entry);
      return;
    }
    const now = entry.seen instanceof pb.Magnet ? entry.seen : entry.from;
    const [before, after] = [wordsOn(from), wordsOn(entry.from)];
    entry.own = entry.written ? mergedText(own, before, after) : after;
    entry.written &&= movedAlong(entry.written, pieceBetween(own, entry.own));
    // Whoever is writing, or about to replace something, sees of the others what is done: their single
    // letters would come between the own ones.
    const isWriting = entry.written || field.selectionStart !== field.selectionEnd;
    if (!isWriting) this.#write(entry, [own, entry.own, wordsOn(now)]);
    else if (before !== after) this.#write(entry, [own, entry.own]);
    entry.shown = typedOn(now, field.value, this.#place.bounds());
    this.look();
  }

  /** Notes what stands on the page now. */
  #settle(entry: Entry) {
    const { page } = this.#place;
    const settled = page.settled.get(entry.key)?.content;
    entry.seen = page.content.get(entry.key)?.content;
    entry.isOnPage = settled instanceof pb.Magnet;
    if (settled instanceof pb.Magnet) entry.from = settled;
  }

  /** What comes of the object on the page. */
  #editOf(entry: Entry): Edit {
    const { from, isOnPage, own } = entry;
    const to = typedOn(from, own, this.#place.bounds());
    return isOnPage ? { from, to } : { to };
  }

  /** Puts the last of these texts into the field. The caret stays with the same words from one to the next. */
  #write({ field }: Entry, versions: readonly string[]) {
    const words = versions.at(-1) ?? '';
    if (words === field.value) return;
    let former = field.value;
    let caret: Span = { start: field.selectionStart, end: field.selectionEnd };
    for (const version of versions) {
      caret = movedAlong(caret, pieceBetween(former, version));
      former = version;
    }
    field.value = words;
    field.setSelectionRange(caret.start, caret.end);
  }

  /** Keeps the field where the object is seen. */
  look(): void {
    if (!this.#entry) return;
    const { field, shown: magnet } = this.#entry;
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
      text-align: ${['left', 'center', 'right'][text.getAlign()]};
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
    const before = wordsOn(entry.shown);
    if (isTooLong(words) && words.length > before.length) {
      entry.field.value = before;
      showNotice('tooLarge');
      return;
    }
    const piece = typedPiece(before, words, entry.field.selectionEnd);
    const placeOf = () => movedAlong(piece, pieceBetween(before, entry.own));
    // What was written at one place is one piece, around which others can write.
    if (entry.written && !areTouching(entry.written, placeOf())) this.#keepFormer(entry);
    this.#takeUp(entry, piece.words, placeOf());
    entry.shown = typedOn(entry.shown, entry.field.value, this.#place.bounds());
    this.look();
    this.#followCaret();
    this.#place.page.stream([asChange(this.#editOf(entry))]);
    this.#pause.await(() => this.keep());
  }

  #keepFormer(entry: Entry) {
    const { isComposing } = entry;
    // The field has more by now, which must stay.
    entry.isComposing = true;
    this.keep();
    entry.isComposing = isComposing;
  }

  #takeUp(entry: Entry, words: string, { start, end }: Span) {
    const { field, own, written = { start, end }, isComposing } = entry;
    const caret = start + words.length;
    entry.hasTyped = true;
    entry.own = own.slice(0, start) + words + own.slice(end);
    entry.written = {
      start: Math.min(written.start, start),
      end: Math.max(written.end, end) + caret - end,
    };
    if (isComposing || field.value === entry.own) return;
    field.value = entry.own;
    field.setSelectionRange(caret, caret);
  }

  /** Keeps in sight where its user writes. */
  #followCaret() {
    if (!this.#entry) return;
    const { field, shown } = this.#entry;
    const { viewport, element } = this.#place;
    const caret = caretIn(shown, field.value.slice(0, field.selectionEnd));
    const { clear } = viewport;
    // A keyboard on the screen covers the lower part of the window.
    const { offsetTop = 0, height = Infinity } = window.visualViewport ?? {};
    const bottom = Math.min(clear.bottom, offsetTop + height - element.getBoundingClientRect().top);
    const room = { ...clear, bottom };
    const [x, y] = wayInto(room, rectAround(caret.flatMap((at) => toView(viewport.camera, at))));
    if (x !== 0 || y !== 0) viewport.jump(panned(viewport.camera, [x, y]));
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
const isNothing = ({ from, to }: Edit): boolean =>
  wordsOn(to).trim() === '' && (to.hasText() || !from);

/** Others may be writing on something new, too, before it comes upon the page. */
const asChange = ({ from, to }: Edit): Edit => (from ? { from, to } : { to: begun(to) });

/** What was typed last, which ends at the caret. */
function typedPiece(before: string, after: string, caret: number): Piece {
  const end = before.length - (after.length - caret);
  if (end < 0 || before.slice(end) !== after.slice(caret)) return pieceBetween(before, after);
  let start = 0;
  while (start < Math.min(end, caret) && before[start] === after[start]) start += 1;
  return { start, end, words: after.slice(start, caret) };
}

const areTouching = (a: Span, b: Span): boolean => a.start <= b.end && b.start <= a.end;

/** Where a part of a text has come to when a piece of that was replaced. */
function movedAlong(part: Span, { start, end, words }: Piece): Span {
  const moved = (at: number) => {
    if (at <= start) return at;
    return at < end ? start + words.length : at + words.length - (end - start);
  };
  return { start: moved(part.start), end: moved(part.end) };
}

/** How far something must be moved to be seen in a part of the view. */
function wayInto(room: Rect, { left, top, right, bottom }: Rect): Point {
  const way = (from: number, to: number, start: number, end: number) =>
    Math.max(start + MARGIN - from, 0) + Math.min(end - MARGIN - to, 0);
  return [way(left, right, room.left, room.right), way(top, bottom, room.top, room.bottom)];
}
