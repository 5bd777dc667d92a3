import { readFileSync } from 'node:fs';
import { createContext, runInContext } from 'node:vm';
import { command } from './command.ts';

/** What a device answers at start; everything else it is asked is answered with nothing. */
const constants = (interfaceIdiom: string): Record<string, object> => ({
  PlatformConstants: {
    interfaceIdiom,
    osVersion: '18.2',
    systemName: 'iOS',
    Version: 35,
    Release: '15',
    reactNativeVersion: { major: 0, minor: 86, patch: 0 },
  },
  DeviceInfo: {
    Dimensions: {
      window: { width: 1024, height: 768, scale: 2, fontScale: 1 },
      screen: { width: 1024, height: 768, scale: 2, fontScale: 1 },
    },
  },
  PlatformInfo: { deviceType: 'iPad13,1', appVersion: '2.13.4', osVersion: '18.2' },
  ScriptUpdates: { statuses: {} },
  SourceCode: { scriptURL: 'file:///plim.js' },
});

interface Start {
  /** The root views that the script registers. */
  views: string;
  /** Each interface sets up its feature flags when it builds its store. */
  stores: number;
}

/** Starts a device's script on a host without a screen. */
function start(bundle: string, interfaceIdiom: string): Start {
  const known = constants(interfaceIdiom);
  let stores = 0;
  const nativeModule = (name: string) =>
    new Proxy(
      {},
      {
        get: (_, member) => {
          if (member === 'getConstants') return () => known[name] ?? {};
          if (typeof member === 'symbol' || member === 'then') return undefined;
          if (name === 'FeatureFlagClient' && member === 'initialize') stores++;
          return async () => undefined;
        },
      },
    );
  const host: Record<string, unknown> = {
    ...{ setTimeout, clearTimeout, setInterval, clearInterval, queueMicrotask, performance },
    ...{ TextEncoder, TextDecoder },
    console: new Proxy({}, { get: () => () => undefined }),
    RN$Bridgeless: true,
    RN$registerCallableModule() {},
    __turboModuleProxy: nativeModule,
    nativeModuleProxy: new Proxy({}, { get: (_, name) => nativeModule(String(name)) }),
    nativeFabricUIManager: nativeModule('UIManager'),
  };
  Object.assign(host, { global: host, window: host });
  createContext(host);
  // The devices' engine has no such method.
  runInContext('delete Array.prototype.toSorted', host);
  runInContext(readFileSync(bundle, 'utf8'), host, { filename: bundle });
  const registry = host.RN$AppRegistry as { getAppKeys(): string[] };
  const views = registry.getAppKeys().filter((name) => name.startsWith('plim-'));
  return { views: views.join(' '), stores };
}

await command(async () => {
  const devices = [
    ['iPad', 'dist/plim.ios.js', 'pad', 'plim-canvas plim-toast-window'],
    ['iPhone', 'dist/plim.ios.js', 'phone', 'plim-canvas'],
    ['Android', 'dist/plim.android.js', '', 'plim-canvas'],
  ] as const;
  for (const [device, bundle, interfaceIdiom, expected] of devices) {
    const { views, stores } = start(bundle, interfaceIdiom);
    if (views !== expected) throw new Error(`${device}: registered "${views}", not "${expected}".`);
    if (stores !== 2) throw new Error(`${device}: ${stores} state stores at start instead of 2.`);
    console.log(`${device}: starts and registers ${views}`);
  }
  // Whatever the scripts go on with in the background does not matter here.
  process.exit(0);
});
