/*
 * Builds the native modules that a simulated iPad, iPhone or Android phone offers to the script.
 * Most of them are made from lists of method names, which either accept a call and do nothing more
 * or refuse it as if the user had cancelled. Boards and files are backed by the real offline
 * module and file store instead. What the script says to the canvas, the splash screen, the error
 * log and the feature flags is passed to the `Ears` of the caller. `hostModules` first puts
 * together what all kinds share, then adds what belongs to one kind.
 */
import { readFileSync } from 'node:fs';
import { FileStore } from '../../host/files/file-store.ts';
import { fileSystem } from '../../host/files/file-system.ts';
import { BoardDatabase } from '../../host/offline/board-database.ts';
import { offlineModule } from '../../host/offline/index.ts';

/**
 * What every native host promises, and no more: the host of the browser page can do other things
 * besides, and a script that relied on one of those would fail on devices.
 */
const database = `
  listChannels insertChannels showChannels hideChannels
  listFolders insertFolders deleteFolders renameFolder reorderFolders
  listBoards listFolderBoards listPublicTemplates listAllBoards insertBoards updateBoards
  deleteBoards addBoardsToFolder deleteFolderBoards createBoardFromTemplate cloneBoards
  createBoardFromPlimFile saveAsPlimFile
  listPages insertPages insertPagesAt insertTemplateToBoard clonePages updatePages deletePages
  setPageOrder insertUsers setNetStatus setCurrentUserId setCurrentBoardSource`;
const canvasOfPhones = `
  setHostUrl setActivePageId loadAnnotations onAddAnnotation onUpdateAnnotations onDeleteAnnotation
  setActiveAnnotation cleanActiveAnnotation onSetAnnotationFilter setAnnotationViewState
  cleanPendingComment`;
/**
 * Contains the list for phones, so a method added there reaches tablets as well.
 */
const canvasOfTablets = `${canvasOfPhones}
  setBoardSource setSource setBoardPermission setBleedAreaState setSplash
  onSetPagePreview touchPageFiles setUnimpededViewport addImageByPath setSmartGuide
  onExternalUIAction undo redo eraseStrokes eraseCanvas setToolbarConfigs setApplePencil
  setDoubleTapType setSmartTextConvertMode setSmartObjectConvertMode
  onActivateLayer onAddLayer onDeleteLayer onDuplicateLayer onMoveLayer onUpdateLayer
  onRequestFramesThumbnail onLoadFrames onUpdateFrames onPendingView onSetView onPresentationState
  setFollowState setCommentViewVisible onAnnotationAllowLink
  onPageId onPageIdErr onPageNumber onPageNumberErr onSearchPages onToast
  enableEventEgress setUserName`;

/**
 * The lists may begin with a line break; without `trim` that would yield a method with an empty
 * name.
 */
const words = (text: string) => text.trim().split(/\s+/);

/**
 * A call of `setActivePageId('7')` is heard as `['setActivePageId', '7']`.
 */
export type Call = readonly [method: string, ...given: unknown[]];

/** Methods of which nobody reads a result. What they return all the same must do no harm. */
const oneWay = (names: string, hear: (call: Call) => unknown = () => {}) =>
  Object.fromEntries(
    words(names).map((name) => [
      name,
      (...given: unknown[]) => {
        // The listener runs before the script gets its answer, and what it returns is dropped.
        hear([name, ...given]);
        return true;
      },
    ]),
  );

/** The user says no to whatever the system offers. */
const refused = (names: string) =>
  Object.fromEntries(
    words(names).map((name) => [name, async () => Promise.reject(new Error('cancelled'))]),
  );

/**
 * Keeps texts in memory, apart for each call, so the two storages below share nothing. A missing
 * key gives null, while an empty text is given back as it is.
 */
function storage(values: Readonly<Record<string, string>> = {}) {
  const texts = new Map(Object.entries(values));
  return {
    getItem: async (key: string) => texts.get(key) ?? null,
    setItem: async (key: string, value: string) => void texts.set(key, value),
    removeItem: async (key: string) => void texts.delete(key),
  };
}

/**
 * `name` also names the file store and the database of the device, beside choosing the model it
 * reports.
 */
export interface DeviceKind {
  readonly name: 'iPad' | 'iPhone' | 'Android';
  readonly isPad: boolean;
  readonly isIos: boolean;
  readonly window: { readonly width: number; readonly height: number };
}

/** Who listens to what the script says. */
export interface Ears {
  canvas(call: Call): void;
  /** The picture of the launch goes away. */
  splashGone(): void;
  /**
   * Called at each `initialize` of the feature flags, which `Device` counts as one more store.
   */
  flags(): void;
  /**
   * Gets the text of an error that the script logs; `Device` rejects its `failing` promise with
   * it.
   */
  failure(text: string): void;
}

/** The modules of the application's own native side on a new device. */
export async function hostModules(kind: DeviceKind, ears: Ears): Promise<Record<string, object>> {
  const { name, isPad, isIos, window } = kind;
  // The offline module and `FileSystem` get this same store, so both work on the same files.
  const files = await FileStore.open(name);
  const boards = offlineModule(new BoardDatabase(name), files);
  // Picks the promised methods alone, so that others of the offline module stay out of the
  // script's reach. They move to a new object, so they cannot count on `this` being `boards`.
  const offline = words(database).map((method) => [method, boards[method as keyof typeof boards]]);
  // Somebody who knows their way around: tours would lie over everything.
  const tours = ['tip-canvas', 'tip-browser', 'tip-canvas-additional', 'tip-browser-additional'];
  // The storage holds texts, so the tours go in as JSON: `{"tip-canvas":true,…}`.
  const seen = JSON.stringify(Object.fromEntries(tours.map((tour) => [tour, true])));

  const onAll = {
    CanvasModule: oneWay(isPad ? canvasOfTablets : canvasOfPhones, ears.canvas),
    GuestsModule: oneWay(isPad ? 'update updateMyGuestId deleteGuest' : 'update deleteGuest'),
    OfflineModule: Object.fromEntries(offline),
    PlimModule: {
      ...oneWay('persistentInfoLog removeFiles'),
      ...oneWay('hideSplashAnimation', ([, hides]) => hides && ears.splashGone()),
      // Unlike the info log, which is swallowed, an error logged here makes the device fail.
      persistentErrorLog: (text: string) => ears.failure(text),
      // Answers through a callback, before the call returns, not with a promise.
      getUserActivityWebURL: (answer: (url: null) => void) => answer(null),
      getRawResource: async (address: string) => packagedText(address, isPad),
      getAppearance: (answer: (isDark: boolean) => void) => answer(false),
      ...refused('captureScreen combineLogFilesToZip'),
    },
    PlatformInfo: {
      // Must answer at once, without a promise. Where `isIos` is false, `appVersionNum` is added,
      // with 2.13.4 written as 2 × 1,000,000 + 13 × 1,000 + 4 = 2,013,004.
      getConstants: () => ({
        deviceType: { iPad: 'iPad13,1', iPhone: 'iPhone14,5', Android: 'Pixel 8' }[name],
        ...{ appVersion: '2.13.4', osVersion: '18.2', language: 'en', country: 'US' },
      }),
      ...(!isIos && { appVersionNum: 2_013_004 }),
      // Gives the kind, such as `iPhone`, where the constants give the model, `iPhone14,5`.
      getDeviceInfo: async () => ({ deviceType: name, osVersion: '18.2' }),
    },
    AuthTool: {
      ...oneWay('authWithUrl closeAuthView'),
      ...refused('authWithApple'),
      ...(isPad && {
        ...oneWay('authWithWechat deleteCookies'),
        checkDevice: async () => 'genuine',
        getDeviceUUID: async () => `${name} 1`,
      }),
    },
    PadTool: {
      ...oneWay('dismissTopShareController'),
      ...refused(isPad ? 'sharePdfFile shareLink' : 'sharePdfFile'),
    },
    SandBoxTool: oneWay('openSandBoxEntry'),

    KeyValueStorage: storage({ app_tip_read: seen }),
    SecureStorage: storage(),
    FileSystem: fileSystem(files),
    FileTransfer: refused('send'),
    Clipboard: { getString: async () => '', setString() {} },
    NetworkState: { getState: async () => ({ connected: true }) },
    BuildConfig: { getConstants: () => ({ IS_PROD: '0' }) },
    AnalyticsClient: { setup: async () => {}, ...oneWay('identify track') },
    CrashReporter: oneWay('start notify leaveBreadcrumb setUser'),
    FeatureFlagClient: { initialize: async () => ears.flags(), getTreatments: async () => ({}) },
    ScriptUpdates: { getConstants: () => ({ statuses: {} }), sync: async () => {} },
  };
  // Tablets are done here, so all that follows is about phones. A module left out of the result is
  // undefined to the script, as `Device` looks names up in this record.
  if (isPad) {
    return {
      ...onAll,
      SocketModule: oneWay('setHandlerForSocket'),
      PhotoModule: refused(`selectPhoto selectCamera selectPhotoToCreate selectCameraToCreate
        selectAvatarFromPhoto selectAvatarFromCamera selectFeedbackUpload`),
      FileModule: refused('selectFile selectFileToCreate selectAvatarFromFile deleteUsedFileAt'),
    };
  }
  const onPhones = {
    ...onAll,
    OrientationModule: oneWay('lockToPortrait unlockAllOrientations'),
  };
  if (isIos) {
    return {
      ...onPhones,
      SocketModule: oneWay('setHandlerForSocket'),
      ILLog: oneWay('record'),
    };
  }
  const { width, height } = window;
  const display = { REAL_WINDOW_WIDTH: width, REAL_WINDOW_HEIGHT: height };
  const bars = { STATUS_BAR_HEIGHT: 24, SOFT_MENU_BAR_HEIGHT: 48 };
  // `CanvasModule` has to come after the spread, as it replaces the shared one with one that also
  // knows `setViewPort`.
  return {
    ...onPhones,
    CanvasModule: oneWay(`${canvasOfPhones} setViewPort`, ears.canvas),
    DisplayDimensions: { getConstants: () => ({ ...display, ...bars }) },
  };
}

/** Packaged files have kept their names, in one form or another. */
function packagedText(address: string, isPad: boolean): string {
  // Matches `zh-CN`, `zh_cn` and `zhcn` alike; an address without such a part gets the English
  // texts.
  const file = /zh.?cn/i.test(address) ? 'zh-cn' : 'en-us';
  // The path is relative to the working directory, so this has to run from the root of the
  // project. A file that cannot be read rejects the promise of `getRawResource`.
  return readFileSync(`src/${isPad ? 'pad' : 'phone'}/i18n/${file}.ftl`, 'utf8');
}
