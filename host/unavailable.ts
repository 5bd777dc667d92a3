import { note } from './log';

/**
 * Stands where this host has no such module yet. Every call is told in the console and fails for
 * whoever waits for it; commands that nobody waits for have no effect.
 */
export function unavailable<Module extends object>(name: string): Module {
  return new Proxy({} as Module, {
    get: (_, member) => () => {
      const error = new Error(`${name}.${String(member)} is not available in this host.`);
      note(name)(error.message);
      const refusal = Promise.reject(error);
      refusal.catch(() => {});
      return refusal;
    },
  });
}
