import type { PageChange, PageContent, Point } from '#drawing';
import type { CanvasViewEvents } from '#native/canvas/view';
import { Lull } from '../lull';
import { MarkerFilter } from './filter';
import { carried, footingAt, isCarried, onGround } from './footing';
import { type Marker, type MarkerType, pendingMarker, THREAD } from './marker';
import { configText, stateText } from './messages';

/** In milliseconds: while an object grows, as a text does with each line, nobody is told of each step. */
const REST = 1000;
const PATIENCE = 10_000;

/** The steps in which the application hears of a marker on its way. */
const Phase = { START: 0, MOVING: 1, END: 2 } as const;

export interface MarkedPage {
  readonly boardId: string;
  readonly pageId: string;
  readonly content: PageContent;
}

type MarkerEvent =
  | 'onAnnotationMarkerActive'
  | 'onAnnotationMarkerCleanActive'
  | 'onAnnotationMarkerUpdate'
  | 'onAnnotationMarkerDelete';

/** Hands events to the application, in the order of the calls. */
export type SendMarkerEvent = <Name extends MarkerEvent>(
  name: Name,
  ...event: Parameters<CanvasViewEvents[Name]>
) => void;

/** A marker while the user moves it. */
export interface HeldMarker {
  moveTo(at: Point): void;
  drop(): void;
}

/**
 * The markers of the page on show. At most one is active: the selected one, or the pending one that
 * the user is placing. The interfaces rely on the order of the events: they open what belongs to an
 * active marker, and close it on hearing that none is active any more.
 */
export class Markers {
  readonly #filter = new MarkerFilter();
  readonly #send: SendMarkerEvent;
  readonly #listeners = new Set<() => void>();
  #page: MarkedPage | undefined;
  #markers: ReadonlyMap<string, Marker> = new Map();
  #pending: Marker | undefined;
  #selectedId = '';
  #heldId: string | undefined;
  #shown: readonly Marker[] = [];
  /** Those that stand elsewhere on their objects, as the user has changed the size of these. */
  readonly #shifted = new Set<string>();
  readonly #pause = new Lull(REST, PATIENCE);

  constructor(send: SendMarkerEvent) {
    this.#send = send;
  }

  get active(): Marker | undefined {
    return this.#pending ?? this.#markers.get(this.#selectedId);
  }

  /** What is to be seen, the active one above all others. It stays active while its kind is hidden. */
  readonly current = (): readonly Marker[] => this.#shown;

  readonly subscribe = (changed: () => void): (() => void) => {
    this.#listeners.add(changed);
    return () => this.#listeners.delete(changed);
  };

  /** Changes which of them are to be seen. */
  sift(change: (filter: MarkerFilter) => void): void {
    change(this.#filter);
    this.#tell();
  }

  /** Shows what was told for this page, which may have been told before it was there. */
  enter(page: MarkedPage): void {
    this.#page = page;
    this.#keep([...this.#markers.values()].map((marker) => this.#settled(marker)));
  }

  leavePage(): void {
    this.#tellShifted();
    this.#leaveActive();
    this.#page = undefined;
    this.#markers = new Map();
    this.#tell();
  }

  /** Takes all markers of the page. */
  load(markers: readonly Marker[]): void {
    const all = new Map(markers.map((marker) => [marker.id, this.#received(marker)]));
    if (this.#selectedId && !all.has(this.#selectedId)) this.#leaveActive();
    this.#markers = all;
    this.#tell();
  }

  add(marker: Marker): void {
    this.#keep([this.#received(marker)]);
  }

  /** Those of other pages may be among them. */
  update(markers: readonly Marker[]): void {
    const known = markers.filter(({ id }) => this.#markers.has(id));
    this.#keep(known.map((marker) => this.#received(marker)));
  }

  delete(id: string): void {
    if (id && id === this.#selectedId) this.#leaveActive();
    this.#markers = new Map([...this.#markers].filter(([key]) => key !== id));
    this.#tell();
  }

  /**
   * Takes along what stands on objects that have moved. Where one is gone or has another size, its
   * markers stay, and whoever has done it tells their places: the last ones told may be older.
   */
  pageChanged({ items, removed }: Pick<PageChange, 'items' | 'removed'>, isOwn: boolean): void {
    const on = (keys: readonly string[]) => {
      const objects = new Set(keys);
      const all = [...this.#markers.values(), ...(this.#pending ? [this.#pending] : [])];
      return all.filter(({ footing }) => objects.has(footing.magnetId));
    };
    const standing = on(items.map(({ key }) => key));
    if (standing.length > 0) this.#keep(standing.map((marker) => this.#settled(marker)));
    const shifted = standing.filter(
      ({ id, footing }) => this.#find(id)?.footing.offset !== footing.offset,
    );
    if (isOwn && shifted.length > 0) {
      for (const { id } of shifted) this.#shifted.add(id);
      this.#pause.await(() => this.#tellShifted());
    }
    if (isOwn) for (const { id } of on(removed)) this.#tellOfMove(id, Phase.END);
  }

  /** Nothing comes of it where the page has no such marker. */
  select(id: string): Marker | undefined {
    const marker = this.#markers.get(id);
    if (marker) this.#activate(marker);
    return marker;
  }

  /** Marks a place for something new. */
  place(type: MarkerType, at: Point): void {
    this.#activate(pendingMarker(type, footingAt(this.#page?.content, at)));
  }

  /** The user has turned to something else on the page. */
  leave(): void {
    if (this.#leaveActive()) this.#tell();
  }

  /** Drops the selection. The application waits for the event even if nothing was selected. */
  clean(): void {
    if (this.#pending) return;
    if (this.active) this.leave();
    else this.#send('onAnnotationMarkerCleanActive', { type: THREAD });
  }

  cleanPending(): void {
    if (this.#pending) this.leave();
  }

  /** Ties the pending marker to the object under it, or frees it. */
  link(isLinked: boolean): void {
    if (!this.#pending) return;
    const { at } = this.#pending.footing;
    const footing = isLinked ? footingAt(this.#page?.content, at) : onGround(at);
    this.#keep([{ ...this.#pending, footing }]);
    this.#tellOfMove('', Phase.END);
  }

  /** Takes hold of a marker to move it. Nobody else moves it until it is dropped. */
  hold(id: string): HeldMarker {
    const footing = this.#find(id)?.footing;
    // What the user has freed from the object under it stays free.
    const isFree = footing && !isCarried(footing) && this.#isOnObject(footing.at);
    this.#heldId = id;
    this.#tellOfMove(id, Phase.START);
    return {
      moveTo: (at) => {
        const marker = this.#find(id);
        if (!marker) return;
        const under = isFree ? onGround(at) : footingAt(this.#page?.content, at);
        this.#keep([{ ...marker, footing: under }]);
        this.#tellOfMove(id, Phase.MOVING);
      },
      drop: () => {
        this.#heldId = undefined;
        this.#tellOfMove(id, Phase.END);
      },
    };
  }

  /** Asks the application to delete what the marker stands for. */
  requestDeletion({ id, subject }: Marker): void {
    const { boardId = '', pageId = '' } = this.#page ?? {};
    this.#send('onAnnotationMarkerDelete', { type: subject.type, boardId, pageId, markerId: id });
  }

  #activate(next: Marker) {
    const former = this.active;
    const isFollowed =
      former?.subject.type === next.subject.type && (next.id !== '' || former.id === '');
    if (!isFollowed) this.#leaveActive();
    this.#pending = next.id === '' ? next : undefined;
    this.#selectedId = next.id;
    this.#send('onAnnotationMarkerActive', {
      type: next.subject.type,
      config: stateText(next),
      linkable: this.#isOnObject(next.footing.at),
    });
    this.#tell();
  }

  #leaveActive(): boolean {
    const { active } = this;
    this.#pending = undefined;
    this.#selectedId = '';
    if (active) this.#send('onAnnotationMarkerCleanActive', { type: active.subject.type });
    return active !== undefined;
  }

  #tellShifted() {
    this.#pause.cancel();
    for (const id of this.#shifted) this.#tellOfMove(id, Phase.END);
    this.#shifted.clear();
  }

  #tellOfMove(id: string, phase: number) {
    const marker = this.#find(id);
    if (!marker) return;
    const { boardId = '', pageId = '' } = this.#page ?? {};
    this.#send('onAnnotationMarkerUpdate', {
      boardId,
      pageId,
      phase,
      config: configText(marker),
      linkable: this.#isOnObject(marker.footing.at),
    });
  }

  #find(id: string): Marker | undefined {
    return id === '' ? this.#pending : this.#markers.get(id);
  }

  #keep(markers: readonly Marker[]) {
    const all = new Map(this.#markers);
    for (const marker of markers) {
      if (marker.id === '') this.#pending = marker;
      else all.set(marker.id, marker);
    }
    this.#markers = all;
    this.#tell();
  }

  /** A marker as the application tells it, but where the user holds it. */
  #received(marker: Marker): Marker {
    const held = marker.id === this.#heldId ? this.#markers.get(marker.id) : undefined;
    return held ? { ...marker, footing: held.footing } : this.#settled(marker);
  }

  #settled(marker: Marker): Marker {
    return { ...marker, footing: carried(this.#page?.content, marker.footing) };
  }

  #isOnObject(at: Point): boolean {
    return isCarried(footingAt(this.#page?.content, at));
  }

  #tell() {
    const { active } = this;
    const others = [...this.#markers.values()].filter(
      (marker) => marker !== active && this.#filter.lets(marker),
    );
    const isSeen = active && (active === this.#pending || this.#filter.showsKindOf(active));
    const all = isSeen ? [...others, active] : others;
    this.#shown = this.#page ? all : [];
    for (const changed of [...this.#listeners]) changed();
  }
}
