/*
 * Gives the toolkit a record of native modules by name, many of which do nothing. `inert` makes a
 * module that takes any call, and members that need a real answer are handed to it.
 * `toolkitModules` puts these together with constants for the kind of device, and passes the
 * message of a reported exception on to `failure`.
 */
import type { DeviceKind } from './host-modules.ts';

/** Takes every call and has nothing to say. */
const inert = (own: Readonly<Record<string, unknown>> = {}) =>
  new Proxy(
    {},
    {
      get: (_, member) => {
        // Own members come first, so a module with its own `getConstants` does not get the empty
        // one below.
        if (typeof member === 'string' && member in own) return own[member];
        // Were `then` a function, `await` would take the module for a promise and wait forever, as
        // that function would never call back.
        if (typeof member === 'symbol' || member === 'then') return undefined;
        return member === 'getConstants' ? () => ({}) : () => undefined;
      },
    },
  );

/** Animations are over as soon as they begin. */
const animations = inert({
  // The end is told in a later turn, not within the call, and with the target as its value:
  // `toValue` 1 gives `{ finished: true, value: 1 }`.
  startAnimatingNode: (
    _animation: number,
    _node: number,
    { toValue }: { readonly toValue?: number },
    end: (result: object) => void,
  ) => void setTimeout(() => end({ finished: true, value: toValue })),
  getValue: (_node: number, answer: (value: number) => void) => answer(0),
});

/** None has launched the application, and the system knows none of them. */
const links = inert({ getInitialURL: async () => null, canOpenURL: async () => false });

/** What the toolkit's native side and the libraries on it bring along on every device. */
export function toolkitModules(
  { isPad, window }: DeviceKind,
  failure: (text: string) => void,
): Record<string, object> {
  const size = { ...window, scale: 2, fontScale: 1 };
  const names = [
    ...['AccessibilityInfo', 'AccessibilityManager', 'AlertManager', 'DevSettings'],
    ...['DialogManagerAndroid', 'I18nManager', 'ImageLoader', 'KeyboardObserver'],
    ...['SoundManager', 'StatusBarManager', 'RNSVGRenderableModule'],
    ...['RNSVGSvgViewModule', 'DeviceEventManager', 'RNCWebViewModule'],
  ];
  return {
    ...Object.fromEntries(names.map((name) => [name, inert()])),
    AppState: inert({ getConstants: () => ({ initialAppState: 'active' }) }),
    Appearance: inert({ getColorScheme: () => 'light' }),
    DeviceInfo: { getConstants: () => ({ Dimensions: { window: size, screen: size } }) },
    ExceptionsManager: {
      reportException: ({ message }: { message: string }) => failure(message),
    },
    IntentAndroid: links,
    LinkingManager: links,
    NativeAnimatedModule: animations,
    NativeAnimatedTurboModule: animations,
    NativeReactNativeFeatureFlagsCxx: inert(),
    NativeDOMCxx: inert({ linkRootNode: () => ({}) }),
    NativeMicrotasksCxx: { queueMicrotask },
    PlatformConstants: {
      // Fields of both platforms stand side by side, so one record serves either.
      getConstants: () => ({
        interfaceIdiom: isPad ? 'pad' : 'phone',
        ...{ osVersion: '18.2', systemName: 'iOS', Version: 35, Release: '15' },
        reactNativeVersion: { major: 0, minor: 86, patch: 0 },
      }),
    },
    RNGestureHandlerModule: inert({ install: () => true }),
    SettingsManager: inert({ getConstants: () => ({ settings: {} }) }),
    SourceCode: { getConstants: () => ({ scriptURL: 'file:///plim.js' }) },
  };
}
