import { AppState } from 'react-native';
import { serviceSigns } from '#core';

/** Milliseconds before the first look, and the most before any later one. */
const FIRST = 15_000;
const LONGEST = 120_000;

/**
 * Looks for a service that is away: less and less often, each device at times of its own, so that they
 * don't all come at once when it is back, and never from the pocket. Somebody else's request may find
 * out earlier.
 */
export class PatientLook {
  private readonly look: () => void;
  private limit = FIRST;
  private timer?: ReturnType<typeof setTimeout>;
  private stopListening?: () => void;

  constructor(look: () => void) {
    this.look = look;
  }

  /** Looks when the next pause is over. */
  later(): void {
    this.stopWaiting();
    const pause = this.limit === FIRST ? FIRST : (this.limit * (1 + Math.random())) / 2;
    this.timer = setTimeout(() => {
      this.limit = Math.min(2 * this.limit, LONGEST);
      this.lookInSight();
    }, pause);
    this.stopListening = serviceSigns.onReturn(() => this.lookInSight());
  }

  /** The service is there: nobody looks until it is missed again. */
  end(): void {
    this.stopWaiting();
    this.limit = FIRST;
  }

  private lookInSight(): void {
    this.stopWaiting();
    if (AppState.currentState === 'background') this.later();
    else this.look();
  }

  private stopWaiting(): void {
    clearTimeout(this.timer);
    this.stopListening?.();
  }
}
