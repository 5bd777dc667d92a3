import { AppState } from 'react-native';

/** Milliseconds before the first look, and the most before any later one. */
const FIRST = 15_000;
const LONGEST = 120_000;

/**
 * Looks for a service that is away: less and less often, each device at times of its own, so that they
 * don't all come at once when it is back, and never from the pocket.
 */
export class PatientLook {
  private readonly look: () => void;
  private limit = FIRST;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(look: () => void) {
    this.look = look;
  }

  /** Looks when the next pause is over. */
  later(): void {
    clearTimeout(this.timer);
    const pause = this.limit === FIRST ? FIRST : (this.limit * (1 + Math.random())) / 2;
    this.timer = setTimeout(() => {
      this.limit = Math.min(2 * this.limit, LONGEST);
      if (AppState.currentState === 'background') this.later();
      else this.look();
    }, pause);
  }

  /** The service is there: nobody looks until it is missed again. */
  end(): void {
    clearTimeout(this.timer);
    this.limit = FIRST;
  }
}
