import type { TextStorage } from '#native/device/storage';
import { installModules, installViews, silentModule } from '../../../host/testing';

/** What the device keeps, for tests to fill and to look into; a full one takes nothing more. */
export const stored = {
  open: new Map<string, string>(),
  secure: new Map<string, string>(),
  isFull: false,
};

const storageOf = (texts: Map<string, string>): TextStorage => ({
  // An empty text comes back as it is; null is for a missing key.
  getItem: async (key) => texts.get(key) ?? null,
  setItem: async (key, text) => {
    // Thrown before the map is touched, so the earlier text under that key stays.
    if (stored.isFull) throw new Error('The storage is full.');
    texts.set(key, text);
  },
  removeItem: async (key) => void texts.delete(key),
});

const drawNothing = () => null;

/** A host on which the tablet's interface runs, without network and database. */
export function installTablet(): void {
  globalThis.__SIDE_WIDTH__ = 320;
  installViews({ NativeCanvasView: () => null });
  const facts = { deviceType: 'iPad13,18', appVersion: '2.13.4', osVersion: '18.2' };
  installModules({
    CanvasModule: silentModule(),
    FeatureFlagClient: { initialize: async () => {}, getTreatments: async () => ({}) },
    GuestsModule: silentModule(),
    KeyValueStorage: storageOf(stored.open),
    NetworkState: { getState: async () => ({ connected: null }) },
    OfflineModule: {
      setCurrentBoardSource() {},
      setCurrentUserId() {},
      setNetStatus: async () => {},
    },
    PadTool: silentModule(),
    PlatformInfo: { getConstants: () => ({ ...facts, language: 'en', country: 'US' }) },
    PlimModule: { getAppearance() {}, hideSplashAnimation() {} },
    SecureStorage: storageOf(stored.secure),
  });
  installViews({
    AnimationView: drawNothing,
    NativeCanvasView: drawNothing,
    NativeCollectionView: drawNothing,
    RCTStickerModalView: drawNothing,
    RCTThreadModalView: drawNothing,
  });
}
