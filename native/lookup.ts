import { DeviceEventEmitter, NativeEventEmitter, TurboModuleRegistry } from 'react-native';
import type { HostModules } from './host-contract';

/** The host the script runs on is older or plainer than the script: it lacks a native part. */
export class MissingNativeModule extends Error {
  override name = 'MissingNativeModule';

  constructor(module: string) {
    super(`The native host offers no module "${module}".`);
  }
}

/** For the few modules that some hosts may do without. */
export function hasNativeModule(name: keyof HostModules): boolean {
  return TurboModuleRegistry.get(name) != null;
}

/**
 * A host may return something where the script reads nothing. An effect would take that for its
 * clean-up; as it is of no known type, the compiler refuses such an effect.
 */
type Asked<Module> = {
  readonly [Member in keyof Module]: Module[Member] extends (...args: infer Args) => infer Result
    ? // biome-ignore lint/suspicious/noConfusingVoidType: what the method returns
      [Result] extends [void]
      ? (...args: Args) => unknown
      : Module[Member]
    : Module[Member];
};

/**
 * A native module by its name. It is looked up when it is used, so that a host without it can still
 * start the application; whoever uses it then gets a `MissingNativeModule`.
 */
export function nativeModule<Name extends keyof HostModules>(name: Name): Asked<HostModules[Name]> {
  return new Proxy({} as Asked<HostModules[Name]>, {
    get(_, member) {
      const module = TurboModuleRegistry.get(name);
      if (module == null) throw new MissingNativeModule(name);
      const value: unknown = Reflect.get(module, member);
      return typeof value === 'function' ? value.bind(module) : value;
    },
  });
}

export interface Subscription {
  remove(): void;
}

/** `Events` maps the name of each event to its payload. */
export interface EventSource<Events> {
  addListener<Name extends keyof Events & string>(
    name: Name,
    listener: (event: Events[Name]) => void,
  ): Subscription;
  /** Takes away the listeners that anybody has added for this event. */
  removeAllListeners(name: keyof Events & string): void;
}

/**
 * The events of a native module. Hosts without an emitter of that name send the same events on the
 * channel of the device; no two sources share the name of an event.
 */
export function eventSource<Events>(module: string): EventSource<Events> {
  const emitter = () => {
    const source = TurboModuleRegistry.get(module);
    return source && isEmitting(source) ? new NativeEventEmitter(source) : DeviceEventEmitter;
  };
  return {
    addListener: (name, listener) => emitter().addListener(name, listener),
    removeAllListeners: (name) => emitter().removeAllListeners(name),
  };
}

type EmittingModule = NonNullable<ConstructorParameters<typeof NativeEventEmitter>[0]>;

const isEmitting = (module: object): module is EmittingModule =>
  typeof Reflect.get(module, 'addListener') === 'function';
