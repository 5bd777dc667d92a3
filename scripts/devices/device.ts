import { readFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { createContext, runInContext } from 'node:vm';
import { Canvas } from './canvas.ts';
import { type DeviceKind, hostModules } from './host-modules.ts';
import { viewConstants } from './host-views.ts';
import { networkModules } from './network.ts';
import { Screen } from './screen.ts';
import { toolkitModules } from './toolkit-modules.ts';

interface Emitter {
  emit(event: string, payload: unknown): void;
}

interface Registry {
  getAppKeys(): string[];
  runApplication(name: string, options: { rootTag: number; initialProps: object }): void;
}

/** A new device on which the script runs, with a native host that offers what every host must. */
export class Device {
  readonly screen: Screen;
  readonly canvas: Canvas;
  /** Never comes to anything but a failure that the script has reported. */
  readonly failing: Promise<never>;
  /** Until then, the picture of the launch lies over everything. */
  isShown = false;
  /** Each interface sets up its feature flags when it builds its store. */
  stores = 0;
  readonly #kind: DeviceKind;
  #registry: Registry | undefined;
  #emitter: Emitter | undefined;
  #fail: (failure: Error) => void = () => {};

  constructor(kind: DeviceKind) {
    this.#kind = kind;
    this.failing = new Promise((_, reject) => {
      this.#fail = reject;
    });
    // It may come before anybody waits for it.
    this.failing.catch(() => {});
    this.screen = new Screen(kind.window);
    this.canvas = new Canvas(this.screen);
  }

  /** The root views that the script offers. */
  get rootViews(): string[] {
    return this.#registry?.getAppKeys().filter((name) => name.startsWith('plim-')) ?? [];
  }

  async load(bundle: string, settings: object): Promise<void> {
    // Each event reaches the script in a turn of its own.
    const emit = (event: string, payload: unknown) =>
      void setImmediate(() => this.#emitter?.emit(event, payload));
    const failure = (text: string) => this.#fail(new Error(text));
    const modules: Readonly<Record<string, object>> = {
      ...networkModules(emit),
      ...toolkitModules(this.#kind, failure),
      ...(await hostModules(this.#kind, {
        canvas: (call) => this.canvas.hear(call),
        splashGone: () => {
          this.isShown = true;
        },
        flags: () => {
          this.stores += 1;
        },
        failure,
      })),
    };
    const host: Record<string, unknown> = {
      ...{ setTimeout, clearTimeout, setInterval, clearInterval, performance },
      requestAnimationFrame: (draw: (time: number) => void) =>
        setTimeout(() => draw(performance.now()), 16),
      cancelAnimationFrame: clearTimeout,
      ...{ TextEncoder, TextDecoder },
      console: new Proxy({}, { get: () => () => undefined }),
      RN$Bridgeless: true,
      RN$registerCallableModule: (name: string, make: () => Emitter) => {
        if (name === 'RCTDeviceEventEmitter') this.#emitter = make();
      },
      RN$LegacyInterop_UIManager_getConstants: viewConstants,
      nativeModuleProxy: new Proxy({}, { get: (_, name) => modules[String(name)] }),
      nativeFabricUIManager: this.screen.uiManager,
    };
    // The script brings the settings of its build, whose service nobody can reach.
    Object.defineProperty(host, '__PLIM_SETTINGS__', { get: () => settings, set() {} });
    Object.assign(host, { global: host, window: host });
    createContext(host);
    // The devices' engine has no such method.
    runInContext('delete Array.prototype.toSorted', host);
    // Debuggers find the source map beside a file with a full address.
    const filename = pathToFileURL(bundle).href;
    runInContext(readFileSync(bundle, 'utf8'), host, { filename });
    this.#registry = host.RN$AppRegistry as Registry;
  }

  draw(): void {
    for (const [index, name] of this.rootViews.entries()) {
      this.#registry?.runApplication(name, { rootTag: 10 * index + 1, initialProps: {} });
    }
  }
}
