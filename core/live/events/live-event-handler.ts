import { untilTold } from '../../base/async/in-turn';
import type { AppAction } from '../../store/actions';
import type { LiveConnection } from '../connection/live-connection';
import type { LiveEvents } from '../dispatch/plim-message-emitter';
import type { GuestSocketProps } from '../session/guest-socket-props';

/** What to do on live events; each listener is given the state as the session knows it then. */
export type LiveListeners = {
  readonly [Name in keyof LiveEvents]?: (
    props: GuestSocketProps,
    ...values: LiveEvents[Name]
  ) => void;
};

/** Turns one family of live events into changes of the state. */
export abstract class LiveEventHandler {
  protected abstract readonly listeners: LiveListeners;
  protected props?: GuestSocketProps;
  /** The last word on things that the user may be changing, until it is shown. */
  private readonly lastWords = new Map<string, () => AppAction>();

  /** Without props the user has left: events, and answers that are on their way, count for nothing. */
  updateProps(props?: GuestSocketProps): void {
    this.props = props;
    if (!props) this.lastWords.clear();
  }

  setupSocketEvent(connection: LiveConnection): void {
    for (const name of Object.keys(this.listeners) as (keyof LiveEvents)[]) {
      this.listen(connection, name);
    }
  }

  /**
   * Shows what the service tells of a thing, named as for `inTurn`. What it tells while the user changes the
   * same may be older: then only its last word counts, once that has come.
   */
  protected show(thing: string, makeChange: () => AppAction): void {
    const showLatest = () => {
      if (this.lastWords.get(thing) !== makeChange) return undefined;
      const isTold = untilTold(thing);
      isTold?.then(() => this.props?.dispatch(showLatest));
      if (isTold) return undefined;
      this.lastWords.delete(thing);
      return makeChange();
    };
    this.lastWords.set(thing, makeChange);
    this.props?.dispatch(showLatest);
  }

  private listen<Name extends keyof LiveEvents>(connection: LiveConnection, name: Name): void {
    connection.on(name, (...values) => {
      if (this.props) this.listeners[name]?.(this.props, ...values);
    });
  }
}
