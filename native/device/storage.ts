import { nativeModule } from '../lookup';

/** Texts by key; a key that holds nothing gives `null`. */
export interface TextStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

export const keyValueStorage = nativeModule('KeyValueStorage');

/** Encrypted at rest and private to the application: the place for tokens. */
export const secureStorage = nativeModule('SecureStorage');
