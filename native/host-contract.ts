/*
 * Ties the names of native modules, events and views to their types, so that the compiler can
 * check both the script and a host against one contract. `nativeModule` accepts only keys of
 * `HostModules` and derives the type of its result from them. The imports are for types only and
 * vanish at run time; without that, this contract and the modules that look themselves up through
 * `lookup` would load each other in a circle.
 */
import type { AuthEvents, AuthTool } from './auth-tool';
import type { CanvasEvents } from './canvas/events';
import type { CanvasModule } from './canvas/module';
import type { NativeCanvasView } from './canvas/view';
import type { BuildConfig } from './device/build-config';
import type { Clipboard } from './device/clipboard';
import type { DisplayDimensions } from './device/display-dimensions';
import type { FileSystem } from './device/file-system';
import type { FileTransfer, TransferEvents } from './device/file-transfer';
import type { NetworkEvents, NetworkState } from './device/network-state';
import type { TextStorage } from './device/storage';
import type { DisplayEvents } from './events/display';
import type { ReplacedImageEvents } from './events/replaced-image';
import type { ShortcutEvents } from './events/shortcut';
import type { ToastEvents } from './events/toast';
import type { FileModule } from './file';
import type { GuestsModule } from './guests';
import type { ILLog } from './il-log';
import type { OfflineEvents, OfflineModule } from './offline';
import type { OrientationModule } from './orientation';
import type { PadTool } from './pad-tool';
import type { PhotoModule } from './photo';
import type { PlatformInfo } from './platform-info';
import type { PlimModule } from './plim';
import type { SandBoxTool } from './sandbox-tool';
import type { AnalyticsClient } from './services/analytics';
import type { CrashReporter } from './services/crash-reporter';
import type { FeatureFlagClient, FeatureFlagEvents } from './services/feature-flags';
import type { ScriptUpdateEvents, ScriptUpdates } from './services/script-updates';
import type { SocketModule } from './socket';
import type { AnimationView } from './views/animation';
import type { CodeScannerView } from './views/code-scanner';
import type { NativeCollectionView } from './views/collection';
import type { RCTStickerModalView, RCTThreadModalView } from './views/marker-modals';
import type { WebPageView } from './views/web-page';

/** The modules that a native host offers, by the names under which it registers them. */
export interface HostModules {
  AnalyticsClient: AnalyticsClient;
  AuthTool: AuthTool;
  BuildConfig: BuildConfig;
  CanvasModule: CanvasModule;
  Clipboard: Clipboard;
  CrashReporter: CrashReporter;
  /**
   * An entry here gives a type and no promise that every host has the module; `hasNativeModule`
   * tells, and a use without it throws `MissingNativeModule`.
   */
  DisplayDimensions: DisplayDimensions;
  FeatureFlagClient: FeatureFlagClient;
  FileModule: FileModule;
  FileSystem: FileSystem;
  /**
   * `eventSource` takes this name as a plain string, so after a renaming here the compiler finds
   * the `nativeModule` call but not the event source beside it. The same holds for `NetworkState`.
   */
  FileTransfer: FileTransfer;
  GuestsModule: GuestsModule;
  ILLog: ILLog;
  KeyValueStorage: TextStorage;
  NetworkState: NetworkState;
  OfflineModule: OfflineModule;
  OrientationModule: OrientationModule;
  PadTool: PadTool;
  PhotoModule: PhotoModule;
  PlatformInfo: PlatformInfo;
  PlimModule: PlimModule;
  SandBoxTool: SandBoxTool;
  ScriptUpdates: ScriptUpdates;
  /**
   * Has the same type as `KeyValueStorage`, so the compiler can't notice when the two are swapped
   * and a token lands in the plain store.
   */
  SecureStorage: TextStorage;
  SocketModule: SocketModule;
}

/** The payloads of all events that a native host sends, by name. */
export interface HostEvents
  extends AuthEvents,
    CanvasEvents,
    DisplayEvents,
    FeatureFlagEvents,
    NetworkEvents,
    OfflineEvents,
    ReplacedImageEvents,
    ScriptUpdateEvents,
    ShortcutEvents,
    ToastEvents,
    TransferEvents {}

/**
 * The views that a native host draws. Those of a host written in this language take the same
 * properties as the script gives, and offer their commands through the `ref`.
 */
export interface HostViews {
  AnimationView: typeof AnimationView;
  CodeScannerView: typeof CodeScannerView;
  /**
   * `typeof` takes the properties and commands from the view's own declaration, so a command added
   * there becomes part of this contract without a change here.
   */
  NativeCanvasView: typeof NativeCanvasView;
  NativeCollectionView: typeof NativeCollectionView;
  RCTStickerModalView: typeof RCTStickerModalView;
  RCTThreadModalView: typeof RCTThreadModalView;
  WebPageView: typeof WebPageView;
}
