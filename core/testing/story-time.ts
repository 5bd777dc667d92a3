import { vi } from 'vitest';
import { SeededRandom } from './seeded-random';

/** So often does the platform get to what it has put off, such as the answers of a database. */
const ROUNDS = 20;

/**
 * Time that passes in leaps, as soon as nobody has anything to do in the present moment. What takes
 * its own time, such as a real request, gets a moment for itself, so that the same seed always
 * tells the same story.
 */
export class StoryTime {
  private readonly digest = crypto.subtle.digest.bind(crypto.subtle);
  private underWay: Promise<unknown> = Promise.resolve();

  begin(seed: number): void {
    const random = new SeededRandom(seed);
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], now: 1_700_000_000_000 });
    vi.spyOn(Math, 'random').mockImplementation(() => random.next());
    vi.spyOn(crypto.subtle, 'digest').mockImplementation((...given) =>
      this.settle(() => this.digest(...given)),
    );
  }

  /** What still waits never happens. */
  end(): void {
    vi.clearAllTimers();
    vi.useRealTimers();
    vi.mocked(Math.random).mockRestore();
    vi.mocked(crypto.subtle.digest).mockRestore();
  }

  fetchBy =
    (send: typeof fetch): typeof fetch =>
    (...request) =>
      this.settle(async () => {
        const reply = await send(...request);
        const body = await reply.arrayBuffer();
        return new Response(body.byteLength > 0 ? body : null, reply);
      });

  /** Nothing else happens meanwhile. */
  private settle<Result>(work: () => Promise<Result>): Promise<Result> {
    return new Promise((resolve, reject) => {
      const begin = () => {
        const settled = (settle: () => void) => void setTimeout(settle, 1);
        this.underWay = this.underWay.then(work).then(
          (result) => settled(() => resolve(result)),
          (error) => settled(() => reject(error)),
        );
      };
      setTimeout(begin, 1);
    });
  }

  async passUntilDone<Result>(work: Promise<Result>): Promise<Result> {
    let isDone = false;
    const note = () => {
      isDone = true;
    };
    work.then(note, note);
    while (!isDone) {
      await this.underWay;
      for (let round = 0; round < ROUNDS; round += 1) await new Promise(setImmediate);
      vi.advanceTimersToNextTimer();
    }
    return work;
  }
}
