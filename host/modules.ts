/*
 * Joins the parts of the host into the one table of native modules that the script uses. Modules
 * that work on the same thing are given the same part: what a transfer stores, for example,
 * FileSystem can read and SandBoxTool can list. Names that begin with the device keep the text
 * storages of devices apart.
 */
import type { HostModules } from '#native/host-contract';
import { authTool } from './application/auth-tool';
import { clipboard } from './application/clipboard';
import { padTool } from './application/pad-tool';
import { platformInfo } from './application/platform-info';
import { plimModule } from './application/plim';
import { canvasModule } from './canvas/canvas-module';
import type { CanvasEngine } from './canvas/engine';
import { guestsModule } from './canvas/guests/guests-module';
import { socketModule } from './canvas/pages';
import type { Device } from './device';
import type { FileStore } from './files/file-store';
import { fileSystem } from './files/file-system';
import { fileTransfer } from './files/file-transfer';
import { sandBoxTool } from './files/sandbox-tool';
import type { PersistentLog } from './log';
import { networkState } from './network/network-state';
import { offlineModule } from './offline';
import type { BoardDatabase } from './offline/board-database';
import { fileModule } from './pickers/file-module';
import { photoModule } from './pickers/photo-module';
import { PickedFiles } from './pickers/picked-files';
import {
  analyticsClient,
  crashReporter,
  featureFlagClient,
  scriptUpdates,
} from './services/clients';
import { textStorage } from './storage/text-storage';

/**
 * What the modules share. The file store and the log open asynchronously, so they must be ready
 * before hostModules is called, which waits for nothing.
 */
export interface HostParts {
  readonly files: FileStore;
  readonly log: PersistentLog;
  readonly database: BoardDatabase;
  readonly canvas: CanvasEngine;
}

/** Every native module that the script may look for, each in a file of its own. */
export function hostModules(device: Device, { files, log, database, canvas }: HostParts) {
  // One instance for both pickers, so that files and photos are picked into the same place.
  const picked = new PickedFiles(files);
  // Wrapped in a function so that add keeps its `this` when a picker calls it.
  const placeImages = (pictures: readonly Blob[]) => canvas.images.add(pictures);
  // The check with `satisfies` at the end reports a missing or misshapen module when compiling,
  // yet keeps the exact type of each. ILLog and PlimModule write to the same log, and the three
  // text storages differ by the last part of their names, such as "ipad/host" and "ipad/settings".
  return {
    AnalyticsClient: analyticsClient,
    AuthTool: authTool(device, textStorage(`${device.name}/host`)),
    BuildConfig: { getConstants: () => ({ IS_PROD: '0' }) },
    CanvasModule: canvasModule(canvas),
    Clipboard: clipboard(device),
    CrashReporter: crashReporter,
    DisplayDimensions: {
      // Measured at each call, so a window that has been resized gives its new size to whoever
      // asks again. Both bars are 0 high, which leaves the full height to the application.
      getConstants: () => ({
        REAL_WINDOW_WIDTH: window.innerWidth,
        REAL_WINDOW_HEIGHT: window.innerHeight,
        STATUS_BAR_HEIGHT: 0,
        SOFT_MENU_BAR_HEIGHT: 0,
      }),
    },
    FeatureFlagClient: featureFlagClient,
    FileModule: fileModule(picked, placeImages),
    FileSystem: fileSystem(files),
    FileTransfer: fileTransfer(files),
    GuestsModule: guestsModule(canvas.guests),
    ILLog: { record: (text) => log.append('info', text) },
    KeyValueStorage: textStorage(`${device.name}/settings`),
    NetworkState: networkState(),
    OfflineModule: offlineModule(database, files),
    // A page turns with the window that holds it.
    OrientationModule: { lockToPortrait() {}, unlockAllOrientations() {} },
    PadTool: padTool(files),
    PhotoModule: photoModule(picked, placeImages),
    PlatformInfo: platformInfo(device),
    PlimModule: plimModule(files, log),
    SandBoxTool: sandBoxTool(files),
    ScriptUpdates: scriptUpdates,
    SecureStorage: textStorage(`${device.name}/secure`),
    SocketModule: socketModule(canvas.pages),
  } satisfies HostModules;
}
