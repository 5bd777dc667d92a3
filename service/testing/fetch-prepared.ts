import { setTimeout as delay } from 'node:timers/promises';

/** Fetches a file that the service may still be preparing. */
export async function fetchPrepared(address: string): Promise<Response> {
  for (;;) {
    const reply = await fetch(address);
    if (reply.status !== 404) return reply;
    await delay(50);
  }
}
