import { SeededRandom } from '#core/testing/seeded-random';
import { Cast } from './cast.ts';
import { places } from './places.ts';
import type { Player } from './player.ts';
import { takeStep } from './steps.ts';
import { findAfterRest, findDifferences } from './truths.ts';

const STEPS = 200;
const LONGEST_PAUSE = 300;
/** What a drive gets waits for ten seconds before it goes up. */
const REST = { cloud: 4000, drive: 25_000 };

/** A minute in the life of restless people, and what was wrong at its end. */
export class Story {
  readonly steps: string[] = [];
  findings: string[] = [];
  readonly #seed: number;

  constructor(seed: number) {
    this.#seed = seed;
  }

  async tell(): Promise<void> {
    const place = places[this.#seed % places.length] ?? places[0];
    const cast = await Cast.meet(place);
    const pictures = `dist/restless/${this.#seed}`;
    try {
      await this.#live(cast.all);
      await cast.all[0]?.page.waitForTimeout(place === 'OneDrive' ? REST.drive : REST.cloud);
      await cast.photograph(pictures, 'at rest');
      this.findings = await findAfterRest(cast.all);
      this.findings.push(...(await findDifferences(cast)));
    } finally {
      await cast.photograph(pictures, 'in the end');
      await cast.leave();
    }
  }

  async #live(players: readonly Player[]): Promise<void> {
    // In half of the stories nothing gets lost, so that each failure that is told must be true.
    const loss = this.#seed % 8 < 4 ? 0 : 0.05;
    for (const [index, { network }] of players.entries()) {
      await network.unsettle(new SeededRandom(this.#seed * 10 + index), loss);
    }
    for (let step = 0; step < STEPS; step += 1) {
      const random = new SeededRandom(this.#seed * STEPS + step);
      const player = random.pick(players);
      if (!player) break;
      if (loss > 0 && random.isLucky(0.01)) void this.#cut(player, 1000 + random.below(4000));
      const done = await takeStep(player, random).catch(
        (error: Error) => `could not go on: ${error.message.split('\n')[0]}`,
      );
      this.steps.push(`${player.name} ${done}`);
      await player.page.waitForTimeout(random.below(LONGEST_PAUSE));
    }
    for (const { network } of players) await network.calm();
  }

  async #cut({ name, network, page }: Player, time: number): Promise<void> {
    this.steps.push(`${name} loses the network`);
    await network.cut();
    await page.waitForTimeout(time);
    await network.restore();
  }
}
