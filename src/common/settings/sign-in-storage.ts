import { Retry } from '#core';
import type { TextStorage } from '#native/device/storage';
import { inOrder } from './key-order';

/** Milliseconds between the tries to remove something. */
const PAUSE = 5000;

/**
 * For what decides over who is signed in. A change that the device refuses counts all the same until
 * the application ends. What the device still holds would sign somebody else in at the next start:
 * removing it is tried until it succeeds or something new is stored.
 */
export function signInStorage(storage: TextStorage): TextStorage {
  const refused = new Map<string, string | null>();
  const outdated = new Set<string>();

  const removeOutdated = (key: string) =>
    new Retry(0, PAUSE).wait(() =>
      inOrder(key, async () => {
        if (!outdated.has(key)) return;
        await storage.removeItem(key);
        outdated.delete(key);
        if (refused.get(key) === null) refused.delete(key);
      }),
    );

  async function change(key: string, text: string | null): Promise<void> {
    try {
      await (text === null ? storage.removeItem(key) : storage.setItem(key, text));
      refused.delete(key);
      outdated.delete(key);
    } catch (error) {
      refused.set(key, text);
      const isTrying = outdated.has(key);
      outdated.add(key);
      if (!isTrying) removeOutdated(key);
      throw error;
    }
  }

  return {
    getItem: async (key) => refused.get(key) ?? (refused.has(key) ? null : storage.getItem(key)),
    setItem: change,
    removeItem: (key) => change(key, null),
  };
}
