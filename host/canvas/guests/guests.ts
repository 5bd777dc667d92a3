import type { Point } from '#drawing';
import type { CanvasGuest } from '#native/guests';

export interface DrawingGuest {
  readonly guest: CanvasGuest;
  /** Where the guest has drawn last. */
  readonly at: Point;
}

/** Milliseconds for which the canvas still shows who has drawn. */
const STAY = 2500;

/** Who is on the open board, and where the guest draws whom the user follows. */
export class Guests {
  readonly #listeners = new Set<() => void>();
  #guests = new Map<string, CanvasGuest>();
  #followedId = '';
  #drawing: DrawingGuest | undefined;
  #rest: ReturnType<typeof setTimeout> | undefined;

  /** The followed guest, while something is drawn. */
  readonly current = (): DrawingGuest | undefined => this.#drawing;

  readonly subscribe = (changed: () => void): (() => void) => {
    this.#listeners.add(changed);
    return () => this.#listeners.delete(changed);
  };

  update(guests: readonly CanvasGuest[]): void {
    this.#guests = new Map(guests.map((guest) => [guest.guestId, guest]));
    if (!this.#guests.has(this.#followedId)) this.#show(undefined);
  }

  delete(guestId: string): void {
    this.#guests.delete(guestId);
    if (guestId === this.#followedId) this.#show(undefined);
  }

  follow(guestId: string): void {
    if (guestId === this.#followedId) return;
    this.#followedId = guestId;
    this.#show(undefined);
  }

  drew(guestId: string, at: Point): void {
    const guest = this.#guests.get(guestId);
    if (!guest || guestId !== this.#followedId) return;
    this.#show({ guest, at });
    this.#rest = setTimeout(() => this.#show(undefined), STAY);
  }

  /** Another page is on show. */
  leavePage(): void {
    this.#show(undefined);
  }

  #show(drawing: DrawingGuest | undefined) {
    clearTimeout(this.#rest);
    if (drawing === this.#drawing) return;
    this.#drawing = drawing;
    for (const changed of [...this.#listeners]) changed();
  }
}
