/** One server environment, by the addresses of its three hosts, without a path. */
export interface ServerAddresses {
  api: string;
  socket: string;
  web: string;
}

/** What a build is given from outside; `settings.json` holds the values, `npm run bundle` packs them. */
export interface BuildSettings {
  production: boolean;
  debugEntry: boolean;
  servers: Record<'prod' | 'beta' | 'dev' | 'cnProd' | 'cnBeta' | 'cnDev', ServerAddresses>;
  /** The hosts of the cloud drives' own services; two of them take files at another one. */
  drives: Record<
    'dropbox' | 'dropboxContent' | 'google' | 'onedrive' | 'box' | 'boxUpload',
    string
  >;
  updateKeys: Record<'iosProduction' | 'iosOther' | 'otherProduction' | 'otherOther', string>;
  analytics: { productionKey: string; otherKey: string; dataPlane: string };
  featureFlags: { productionKey: string; otherKey: string };
  /** Takes the tickets of those who ask for help. */
  supportForm: string;
  /** The application's page in the store of its platform. */
  storePage: string;
  /** The WeChat application under which the service signs tablets in. */
  weChatAppId: string;
}

declare global {
  /** Set before the script runs: by the bundle's first lines on a device, by the page elsewhere. */
  var __PLIM_SETTINGS__: BuildSettings | undefined;
}

function readSettings(): BuildSettings {
  if (!globalThis.__PLIM_SETTINGS__) {
    throw new Error('The script was started without its build settings.');
  }
  return globalThis.__PLIM_SETTINGS__;
}

export const buildSettings = readSettings();
