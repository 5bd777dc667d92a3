import { Log } from '../logging/log';

type Listener<Values extends unknown[]> = (...values: Values) => void;

/** Named events, delivered at once and in the order in which the listeners registered. */
export class EventEmitter<Events extends { [Name in keyof Events]: unknown[] }> {
  private readonly listeners = new Map<PropertyKey, Listener<never>[]>();
  private readonly maxListeners: number;

  /** More than `maxListeners` on one event is most likely a leak: it warns and goes on. */
  constructor(maxListeners = 10) {
    this.maxListeners = maxListeners;
  }

  addListener<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>) {
    const listeners = [...(this.listeners.get(name) ?? []), listener];
    this.listeners.set(name, listeners);
    if (listeners.length === this.maxListeners + 1) {
      Log.debugError(`More than ${this.maxListeners} listeners of "${String(name)}".`);
    }
  }

  /** Takes away one registration of the listener. */
  removeListener<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>) {
    const listeners = this.listeners.get(name);
    const at = listeners?.indexOf(listener) ?? -1;
    if (listeners && at >= 0) this.listeners.set(name, listeners.toSpliced(at, 1));
  }

  emit<Name extends keyof Events>(name: Name, ...values: Events[Name]): void {
    for (const listener of this.listeners.get(name) ?? []) {
      (listener as Listener<Events[Name]>)(...values);
    }
  }
}
