/** The cloud drives that a user can connect. */
export const providerApps = {
  DROPBOX: 'dropbox',
  GOOGLE: 'google',
  ONEDRIVE: 'onedrive',
  BOX: 'box',
} as const;
export type ProviderApp = (typeof providerApps)[keyof typeof providerApps];

/** Everything that can be browsed like a drive: also the web's images and the device's files. */
export const providerTypes = {
  ...providerApps,
  SEARCH: 'search',
  LOCAL: 'local',
  MOCK: 'mock',
} as const;
export type ProviderType = (typeof providerTypes)[keyof typeof providerTypes];

/** Where an import came from, in the words of the reports. */
export type ImportProvider =
  'BOX' | 'DROPBOX' | 'GOOGLE' | 'ONEDRIVE' | 'LOCAL' | 'GOOGLE_IMAGE' | 'CAMERA' | 'PHOTOS';

const importProviders: ReadonlyMap<string, ImportProvider> = new Map<ProviderType, ImportProvider>([
  ['box', 'BOX'],
  ['dropbox', 'DROPBOX'],
  ['google', 'GOOGLE'],
  ['onedrive', 'ONEDRIVE'],
  ['local', 'LOCAL'],
  ['search', 'GOOGLE_IMAGE'],
]);

export function providerMapToSp(provider: string): ImportProvider {
  return importProviders.get(provider) ?? 'LOCAL';
}
