import { setTimeout as delay } from 'node:timers/promises';
import { newSecret } from '../records/ids';
import type { World } from '../records/world';

/** Seconds for which a prepared file can be fetched. */
export const EXPIRY = 600;

/** A real service never has a file at once, and clients must be ready for that. */
const SHORTEST_WORK = 500;

/** Gives out an address at which there is nothing until the file is ready. */
export function prepareFile(
  { files, origin }: World,
  type: string,
  work: Promise<Uint8Array>,
): string {
  const fileId = newSecret();
  const slot = { type, bytes: undefined, expiresAt: Date.now() + EXPIRY * 1000 };
  files.set(fileId, slot);
  const finish = (result: { bytes: Uint8Array } | { isFailed: true }) => {
    if (files.get(fileId) === slot) files.set(fileId, { ...slot, ...result });
  };
  Promise.all([work, delay(SHORTEST_WORK, undefined, { ref: false })]).then(
    ([bytes]) => finish({ bytes }),
    (error) => {
      console.error('A file could not be prepared:', error);
      finish({ isFailed: true });
    },
  );
  return `${origin}/downloads/${fileId}`;
}
