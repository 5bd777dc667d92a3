import { type ComponentType, createElement } from 'react';
import { NativeModules } from 'react-native-web';

/** The views that the host draws, by the names under which the script asks for them. */
export const nativeViews = new Map<string, ComponentType<object>>();

export const TurboModuleRegistry = {
  get: (name: string): unknown => NativeModules[name] ?? null,
  getEnforcing(name: string): unknown {
    const module = TurboModuleRegistry.get(name);
    if (module == null) throw new Error(`The host has no module "${name}".`);
    return module;
  },
};

/** The view is looked up when it is drawn, so that a host without it can still start the script. */
export function requireNativeComponent(name: string): ComponentType<object> {
  return Object.assign((props: object) => createElement(HostView, { name, props }), {
    displayName: name,
  });
}

function HostView({ name, props }: { name: string; props: object }) {
  const View = nativeViews.get(name);
  if (!View) throw new Error(`The host has no view "${name}".`);
  return createElement(View, props);
}

export const codegenNativeComponent = requireNativeComponent;

type Command = (view: Record<string, (...values: unknown[]) => void>, ...values: unknown[]) => void;

/** The host's views take commands as methods of their `ref`. */
export function codegenNativeCommands(options: {
  readonly supportedCommands: readonly string[];
}): Record<string, Command> {
  return Object.fromEntries(
    options.supportedCommands.map((command): [string, Command] => [
      command,
      (view, ...values) => view[command]?.(...values),
    ]),
  );
}
