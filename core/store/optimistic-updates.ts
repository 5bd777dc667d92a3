import { Log } from '../base/logging/log';
import type { AppAction, AppDispatch } from './actions';

const HOLD_TIME = 3000;

export interface Change<Payload extends unknown[]> {
  /** The creator of the change. */
  action: (...payload: Payload) => AppAction;
  /** Names the thing changed, such as a board's identifier followed by the field. */
  key: string;
  params: Payload;
}

export interface StateUpdate<Payload extends unknown[]> extends Change<Payload> {
  /** The service reports the change; otherwise the user made it here. */
  isRemote: boolean;
  /** When the service was asked for what it reports; without it, this is the latest news. */
  askedAt?: Moment;
}

export interface Attempt<Payload extends unknown[]> extends Change<Payload> {
  /** What was shown until now; it counts as confirmed while nothing else is known. */
  before: Payload;
}

export type Settle = (answer: 'accepted' | 'refused' | 'unanswered') => void;

/** The number of things that were heard or done until then. */
type Moment = number;
type MakeChange = () => AppAction;

interface Contested {
  action: unknown;
  key: string;
  /** Makes the change with the latest value known. */
  latest: MakeChange;
  /** Makes it with the last value that the service is known to have. */
  confirmed: MakeChange;
  confirmedAt: Moment;
  changedAt: Moment;
  /** What the service has not answered yet, by the moments at which the user changed it. */
  attempts: Map<Moment, MakeChange>;
  /** The last change got no answer: lists of the service don't count until it is sent, or newer news. */
  isUnsent: boolean;
  /** The user has changed it since the start. */
  isTouched: boolean;
  timeoutID?: ReturnType<typeof setTimeout>;
}

/**
 * Shows at once what the user changes. While that is on its way, the service still reports older
 * values; they wait until things have settled, and then the latest one counts.
 */
export class AsyncStateManager {
  private dispatch?: AppDispatch;
  private readonly contested = new Map<string, Contested[]>();
  private moment: Moment = 0;

  get initialized(): boolean {
    return this.dispatch !== undefined;
  }

  /** For whoever asks the service, to tell later how old the answer is. */
  noteQuestion(): Moment {
    this.moment += 1;
    return this.moment;
  }

  init({ dispatch }: { dispatch: AppDispatch }): void {
    this.dispatch = dispatch;
  }

  update<Payload extends unknown[]>(update: StateUpdate<Payload>): void {
    if (!this.dispatch) {
      Log.errorNR('AsyncStateManager not initialized');
      return;
    }
    const change = () => update.action(...update.params);
    const thing = this.find(update);
    if (update.isRemote) this.report(thing, change, update.askedAt);
    else this.show(thing, change);
  }

  /**
   * Shows a change for which the service is being asked. The function given back is told the answer.
   * A refused change gives way to the one made before it, if that is still open, or else to what the
   * service has confirmed last. One that got no answer stays, for its owner to send again.
   */
  attempt<Payload extends unknown[]>(attempt: Attempt<Payload>): Settle {
    const { action, params, before } = attempt;
    const change = () => action(...params);
    const thing = this.find(attempt);
    if (isSettled(thing) && !thing.isUnsent) thing.confirmed = () => action(...before);
    this.show(thing, change);
    const madeAt = thing.changedAt;
    thing.attempts.set(madeAt, change);

    return (answer) => {
      if (!this.contested.get(thing.key)?.includes(thing)) return;
      const isLast = [...thing.attempts.keys()].at(-1) === madeAt;
      thing.attempts.delete(madeAt);
      if (answer === 'unanswered') {
        if (!isLast) return;
        thing.isUnsent = true;
        this.show(thing, change);
        return;
      }
      thing.isUnsent = false;
      if (answer === 'accepted' && madeAt > thing.confirmedAt) {
        Object.assign(thing, { confirmed: change, confirmedAt: madeAt });
      } else if (answer === 'refused' && isLast) {
        // What is shown again is as old as it was: news that came since is newer.
        const [changedAt, shown] = [...thing.attempts].at(-1) ?? [
          thing.confirmedAt,
          thing.confirmed,
        ];
        this.show(thing, shown);
        thing.changedAt = changedAt;
      }
    };
  }

  /** Whether what is shown of a thing is newer than the answer to a question, or may still change. */
  isNewer<Payload extends unknown[]>({ action, key }: Change<Payload>, askedAt: Moment): boolean {
    const thing = this.contested.get(key)?.find((known) => known.action === action);
    return (
      thing !== undefined &&
      (!isSettled(thing) || thing.changedAt > askedAt || thing.confirmedAt > askedAt)
    );
  }

  /**
   * Whether the service has yet to answer to what is shown: it is being asked, or ("unsent") nobody is
   * asking it. What the user hasn't changed since the start is "untouched".
   */
  standOf<Payload extends unknown[]>({
    action,
    key,
  }: Change<Payload>): 'untouched' | 'asked' | 'unsent' | 'done' {
    const thing = this.contested.get(key)?.find((known) => known.action === action);
    if (!thing?.isTouched) return 'untouched';
    if (thing.attempts.size > 0) return 'asked';
    return thing.isUnsent ? 'unsent' : 'done';
  }

  /** Nothing that is on its way is shown any more, whatever becomes of it. */
  forget(): void {
    for (const thing of [...this.contested.values()].flat()) clearTimeout(thing.timeoutID);
    this.contested.clear();
  }

  private find<Payload extends unknown[]>({ action, key, params }: Change<Payload>): Contested {
    const things = this.contested.get(key) ?? [];
    const known = things.find((thing) => thing.action === action);
    if (known) return known;
    const change = () => action(...params);
    const moments = { confirmedAt: 0, changedAt: 0 };
    const thing = {
      action,
      key,
      latest: change,
      confirmed: change,
      ...moments,
      attempts: new Map(),
      isUnsent: false,
      isTouched: false,
    };
    this.contested.set(key, [...things, thing]);
    return thing;
  }

  private report(thing: Contested, change: MakeChange, askedAt?: Moment): void {
    if (askedAt !== undefined && thing.confirmedAt > askedAt) return;
    this.moment += 1;
    Object.assign(thing, { confirmed: change, confirmedAt: askedAt ?? this.moment });
    if (thing.isUnsent && askedAt !== undefined) return;
    thing.isUnsent = false;
    if (askedAt !== undefined && thing.changedAt > askedAt && !isSettled(thing)) return;
    thing.latest = change;
    if (thing.timeoutID === undefined) this.dispatch?.(change());
  }

  private show(thing: Contested, change: MakeChange): void {
    this.moment += 1;
    thing.isTouched = true;
    thing.changedAt = this.moment;
    thing.latest = change;
    this.dispatch?.(change());
    clearTimeout(thing.timeoutID);
    thing.timeoutID = setTimeout(() => {
      thing.timeoutID = undefined;
      this.dispatch?.(thing.latest());
    }, HOLD_TIME);
  }
}

const isSettled = ({ attempts, timeoutID }: Contested) =>
  attempts.size === 0 && timeoutID === undefined;

export const asyncStateManager = new AsyncStateManager();
