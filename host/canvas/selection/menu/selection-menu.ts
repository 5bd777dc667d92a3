import { type Rect, rectAround } from '#drawing';
import { sendEvent } from '../../../events';
import type { Desk } from '../../tools/desk';
import { toView } from '../../viewport/camera';
import { cornersOf } from '../frame';
import { handlesOf } from '../handles';
import { colorSelection } from './actions';
import { colorOf } from './colors';

/** What the menu beside the selection shows, and where. */
export interface MenuContent {
  /** The selection with its handles, in the view's points: the menu keeps clear of it. */
  readonly around: Rect;
  /** The part of the view in which it must stand. */
  readonly within: Rect;
  /** Empty where colours have no use. */
  readonly colors: readonly string[];
  /** The one that all of the selection has, if there is one. */
  readonly color: string | undefined;
}

/** Milliseconds without a movement after which the menu comes back. */
const REST = 160;
/** The application edits a colour of its palette when its swatch is tapped twice in a row. */
const CLOSED = { index: -1, color: '', left: 0, top: 0, right: 0, bottom: 0 };

/** Knows what the menu is to show; nothing while there is none. */
export class SelectionMenu {
  readonly #listeners = new Set<() => void>();
  #content: MenuContent | undefined;
  #rest: ReturnType<typeof setTimeout> | undefined;
  /** The swatch that was tapped last, which the application may be editing now. */
  #swatch: number | undefined;

  readonly current = (): MenuContent | undefined => this.#content;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  /** Shows the menu for what is selected now. */
  open(desk: Desk | undefined): void {
    clearTimeout(this.#rest);
    this.#show(desk && contentFor(desk));
  }

  close(): void {
    this.open(undefined);
  }

  /** The page moves under it: the menu comes back when it rests. */
  wait(desk: Desk): void {
    if (!this.#content && this.#rest === undefined) return;
    this.close();
    this.#rest = setTimeout(() => this.open(desk), REST);
  }

  /** Tells the application of a tapped swatch, given with its place in the window. */
  tellSwatch(index: number, color: string, { left, top, right, bottom }: Rect): void {
    this.#swatch = index;
    sendEvent('updateColorPalette', { index, color, left, top, right, bottom });
  }

  /** The palette has changed. Whoever edits a colour from here means it for the selection. */
  followPalette(desk: Desk): void {
    const { colors = [] } = this.#content ?? {};
    const palette = desk.toolbar.getPaletteColorsList();
    const former = colors[this.#swatch ?? -1];
    const edited = palette[this.#swatch ?? -1];
    // When a colour was taken out, another one has its place.
    const isEdited = former && edited && former !== edited && colors.length === palette.length;
    if (isEdited) colorSelection(desk, edited);
    if (this.#content) this.open(desk);
  }

  #show(content: MenuContent | undefined) {
    this.#rest = undefined;
    if (content === this.#content) return;
    this.#content = content;
    if (!content && this.#swatch !== undefined) {
      this.#swatch = undefined;
      sendEvent('updateColorPalette', CLOSED);
    }
    for (const listener of this.#listeners) listener();
  }
}

function contentFor(desk: Desk): MenuContent | undefined {
  const { selection, viewport, texts, toolbar } = desk;
  const { frame, items } = selection;
  if (!frame || selection.isHeld || texts.isOpen) return undefined;
  const places = [...cornersOf(frame), ...handlesOf(desk).map(({ at }) => at)];
  const colors = new Set(items.flatMap(({ content }) => colorOf(content) ?? []));
  return {
    around: rectAround(places.flatMap((point) => toView(viewport.camera, point))),
    within: viewport.clear,
    colors: colors.size > 0 ? toolbar.getPaletteColorsList() : [],
    color: colors.size === 1 ? [...colors][0] : undefined,
  };
}
