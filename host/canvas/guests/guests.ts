import type { Point } from '#drawing';
import type { CanvasGuest } from '#native/guests';

export interface DrawingGuest {
  readonly guest: CanvasGuest;
  /** Where the guest has drawn last; subscribers hear of it, while the record stays the same. */
  at: Point;
}

/** Milliseconds for which the canvas still shows who has drawn. */
const STAY = 2500;

/** Who is on the open board, and where they draw on the page on show. */
export class Guests {
  readonly #listeners = new Set<() => void>();
  readonly #rests = new Map<string, ReturnType<typeof setTimeout>>();
  #guests: ReadonlyMap<string, CanvasGuest> = new Map();
  #drawing: readonly DrawingGuest[] = [];
  /** Whom the user follows; empty for nobody. */
  followedId = '';

  /** Those who are drawing, or have done so a moment ago. */
  readonly current = (): readonly DrawingGuest[] => this.#drawing;

  readonly subscribe = (changed: () => void): (() => void) => {
    this.#listeners.add(changed);
    return () => this.#listeners.delete(changed);
  };

  update(guests: readonly CanvasGuest[]): void {
    this.#guests = new Map(guests.map((guest) => [guest.guestId, guest]));
    this.#show(this.#drawing.filter(({ guest }) => this.#guests.has(guest.guestId)));
  }

  delete(guestId: string): void {
    this.update([...this.#guests.values()].filter((guest) => guest.guestId !== guestId));
  }

  drew(guestId: string, at: Point): void {
    const guest = this.#guests.get(guestId);
    if (!guest) return;
    clearTimeout(this.#rests.get(guestId));
    this.#rests.set(
      guestId,
      setTimeout(() => this.#show(this.#without(guestId)), STAY),
    );
    const shown = this.#drawing.find((each) => each.guest === guest);
    if (shown) {
      shown.at = at;
      this.#tell();
      return;
    }
    // Each keeps its place: an element that is put elsewhere appears anew.
    const drawing = new Map(this.#drawing.map((each) => [each.guest.guestId, each]));
    this.#show([...drawing.set(guestId, { guest, at }).values()]);
  }

  /** Another page is on show. */
  leavePage(): void {
    this.#show([]);
  }

  #without(guestId: string) {
    return this.#drawing.filter(({ guest }) => guest.guestId !== guestId);
  }

  #show(drawing: readonly DrawingGuest[]) {
    this.#drawing = drawing;
    this.#tell();
  }

  #tell() {
    for (const changed of [...this.#listeners]) changed();
  }
}
