import { nativeModule } from '../lookup';

/** Values that the build has written into the application. */
export interface BuildConfig {
  getConstants(): { readonly IS_PROD?: string };
}

export const buildConfig = nativeModule('BuildConfig');
