import { Log } from '#core';
import { keyValueStorage, secureStorage, type TextStorage } from '#native/device/storage';

/**
 * The protected storage. Earlier versions kept credentials in the open one: what they left there is
 * still read, and moves over.
 */
export const credentialStorage: TextStorage = {
  async getItem(key) {
    const text = await secureStorage.getItem(key);
    if (text !== null) return text;
    const left = await keyValueStorage.getItem(key);
    if (left !== null) {
      // A move that fails is tried again with the next reading.
      await credentialStorage.setItem(key, left).catch((error) => {
        Log.withContext('StorageManager').error(error);
      });
    }
    return left;
  },

  async setItem(key, text) {
    await secureStorage.setItem(key, text);
    await keyValueStorage.removeItem(key);
  },

  /** The open storage first: what is left there would come back. */
  async removeItem(key) {
    await keyValueStorage.removeItem(key);
    await secureStorage.removeItem(key);
  },
};
