import type { AppState } from '#core';

/** How the user follows somebody. */
type Way = 'follow' | 'watch presentation';
/** What the user has decided about somebody. */
type Decision = Way | 'accept call' | 'refuse call' | 'refuse presentation';
type Guests = AppState['team']['guests'];
type Guest = Guests[number];

export const ways: readonly Way[] = ['follow', 'watch presentation'];

/** Milliseconds in which a lost connection is mostly there again. */
const LONGEST_BREAK = 30_000;
/** The end of what somebody did may be told a moment before their connection is known to be lost. */
const LAST_WORDS = 1000;
/** By then whoever is back has told what goes on. What they begin later is something new. */
const UNTIL_TOLD = 5000;

/** Somebody with the same device. */
const personOf = (guest: Guest) => `${guest.getUserId()} ${guest.getUserAgent()}`;

/**
 * Whoever loses the connection comes back as another guest. What the user has decided about them
 * holds for what still goes on then, so that nobody is asked twice.
 */
export class Comebacks {
  readonly #people = new Map<string, string>();
  /** By guest; each with the time at which it ends, or has ended. */
  readonly #decisions = new Map<string, Map<Decision, number>>();
  /** Of people who have just gone. */
  readonly #away = new Map<string, { readonly since: number; readonly decisions: Set<Decision> }>();

  /** Is to be told who is there, before it is asked. */
  see(guests: Guests): void {
    const now = Date.now();
    const here = new Set(guests.map((guest) => guest.getGuestId()));
    for (const [guestId, person] of this.#people) {
      if (here.has(guestId)) continue;
      const held = [...(this.#decisions.get(guestId) ?? [])];
      const decisions = held.filter(([, end]) => now - end < LAST_WORDS).map(([each]) => each);
      if (decisions.length > 0)
        this.#away.set(person, { since: now, decisions: new Set(decisions) });
      this.#people.delete(guestId);
      this.#decisions.delete(guestId);
    }
    for (const guest of guests) {
      const guestId = guest.getGuestId();
      if (this.#people.has(guestId)) continue;
      const person = personOf(guest);
      const former = this.#away.get(person);
      this.#people.set(guestId, person);
      this.#away.delete(person);
      if (!former || now - former.since > LONGEST_BREAK) continue;
      for (const decision of former.decisions) this.decide(guestId, decision, now + UNTIL_TOLD);
    }
  }

  decide(guestId: string, decision: Decision, end = Number.POSITIVE_INFINITY): void {
    const decisions = this.#decisions.get(guestId) ?? new Map<Decision, number>();
    this.#decisions.set(guestId, decisions.set(decision, end));
  }

  /** The user follows only one, and has done with whomever they followed before. */
  follow(guestId: string, way: Way): void {
    const isChosenAnew = !this.holds(guestId, way);
    this.followNobody();
    this.decide(guestId, way);
    // A call that is over has led nobody here.
    if (isChosenAnew && !this.holds(guestId, 'accept call')) {
      this.#decisions.get(guestId)?.delete('accept call');
    }
  }

  /** Nor those who come back. */
  followNobody(): void {
    const all = [
      ...this.#decisions.values(),
      ...[...this.#away.values()].map((each) => each.decisions),
    ];
    for (const decisions of all) for (const way of ways) decisions.delete(way);
  }

  /** What it was about is over, or the user has changed their mind. */
  end(guestId: string, ...decisions: readonly Decision[]): void {
    for (const decision of decisions) {
      if (this.holds(guestId, decision)) this.decide(guestId, decision, Date.now());
    }
  }

  /** The next user decides anew. */
  forget(): void {
    for (const known of [this.#people, this.#decisions, this.#away]) known.clear();
  }

  holds(guestId: string, decision: Decision): boolean {
    return (this.#decisions.get(guestId)?.get(decision) ?? 0) > Date.now();
  }
}

/** For all who ask the user to follow somebody. */
export const comebacks = new Comebacks();
