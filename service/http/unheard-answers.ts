import { createHash } from 'node:crypto';
import type { IncomingMessage, ServerResponse } from 'node:http';

/** Milliseconds within which browsers repeat a request by themselves. */
const MEMORY = 1000;

/**
 * When a connection ends without an answer, browsers send the same request again, though what it asks for may be
 * done. It then gets the answer that got lost, and nothing is made twice.
 */
export class UnheardAnswers {
  readonly #answers = new Map<string, unknown>();

  async answer(
    request: IncomingMessage,
    response: ServerResponse,
    bytes: Uint8Array,
    ask: () => unknown,
  ): Promise<unknown> {
    if (request.method === 'GET') return ask();
    const name = () => {
      const { method, url, headers } = request;
      const digest = createHash('sha256').update(bytes).digest('hex');
      return [method, url, headers.cookie, digest].join(' ');
    };
    if (this.#answers.size > 0 && this.#answers.has(name())) return this.#answers.get(name());
    const result = await ask();
    response.once('close', () => {
      if (response.writableFinished) return;
      const unheard = name();
      this.#answers.set(unheard, result);
      setTimeout(() => this.#answers.delete(unheard), MEMORY);
    });
    return result;
  }
}
