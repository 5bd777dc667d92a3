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

  /** Without props the user has left: events, and answers that are on their way, count for nothing. */
  updateProps(props?: GuestSocketProps): void {
    this.props = props;
  }

  setupSocketEvent(connection: LiveConnection): void {
    for (const name of Object.keys(this.listeners) as (keyof LiveEvents)[]) {
      this.listen(connection, name);
    }
  }

  private listen<Name extends keyof LiveEvents>(connection: LiveConnection, name: Name): void {
    connection.on(name, (...values) => {
      if (this.props) this.listeners[name]?.(this.props, ...values);
    });
  }
}
