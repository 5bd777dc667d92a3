import { nativeModule } from './lookup';

/** Services of the application itself. */
export interface PlimModule {
  persistentInfoLog(text: string): void;
  persistentErrorLog(text: string): void;
  /** `true` takes the launch splash away, also when it has gone before. */
  hideSplashAnimation(hide: boolean): void;
  /** The web address that launched the application, when no link did. */
  getUserActivityWebURL(callback: (url: string | null | undefined) => void): void;
  /** The text of a packaged file; takes what `packagedFileAddress` gives for it. */
  getRawResource(address: string): Promise<string>;
  getAppearance(callback: (isDark: boolean) => void): void;
  /** Answers the path of the picture. */
  captureScreen(): Promise<string>;
  /** Packs the logs and the given files, and answers the path. Empty paths are passed over. */
  combineLogFilesToZip(paths: readonly string[]): Promise<string>;
  removeFiles(paths: readonly string[]): void;
}

export const plimModule = nativeModule('PlimModule');
