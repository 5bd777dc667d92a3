import type { TextStorage } from '#native/device/storage';

/**
 * Texts under a prefix of their own in the storage of the page's origin. Each change is made before
 * the call returns, so changes of one key keep their order.
 */
export function textStorage(prefix: string): TextStorage {
  const keyOf = (key: string) => `${prefix}/${key}`;
  return {
    getItem: async (key) => localStorage.getItem(keyOf(key)),
    setItem: async (key, value) => localStorage.setItem(keyOf(key), value),
    removeItem: async (key) => localStorage.removeItem(keyOf(key)),
  };
}
