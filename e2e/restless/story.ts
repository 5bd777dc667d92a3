import { mkdir, writeFile } from 'node:fs/promises';
import { SeededRandom } from '#core/testing/seeded-random';
import { Cast } from './cast.ts';
import { comment, type Deed, nameBoard } from './deeds.ts';
import { Examination } from './examination.ts';
import { Habits } from './habits.ts';
import { readUntil, within } from './patience.ts';
import { type Place, places } from './places.ts';
import { changeHands, type Player } from './player.ts';
import { takeStep } from './steps.ts';

/** Of each of them. */
const STEPS = 60;
const LONGEST_PAUSE = 300;
/** What takes longer hangs. */
const STEP_LIMIT = 40_000;
/** What a drive gets waits for ten seconds before it goes up. */
const SILENCE = { cloud: 3000, drive: 12_000 };
const LONGEST_REST = 30_000;

const TOLD_MISHAPS = 10;

/** A minute in the life of restless people, and what was wrong at its end. */
export class Story {
  readonly steps: string[] = [];
  readonly findings: string[] = [];
  readonly #seed: number;
  readonly #place: Place;
  /** In half of the stories nothing gets lost, so that each failure that is told must be true. */
  readonly #loss: number;
  readonly #start = Date.now();

  constructor(seed: number) {
    this.#seed = seed;
    this.#place = places[seed % places.length] ?? places[0];
    this.#loss = seed % 8 < 4 ? 0 : 0.05;
  }

  /** What was done and found, and pictures of it, are kept in the folder. */
  async tell(folder: string): Promise<void> {
    const cast = await Cast.meet(this.#place, folder);
    this.#tell('All have met');
    try {
      for (const [index, { network }] of cast.all.entries()) {
        await network.unsettle(new SeededRandom(this.#seed * 10 + index), this.#loss);
      }
      await Promise.all(cast.all.map((player, index) => this.#live(player, index)));
      const deeds = await this.#end(cast);
      await this.#rest(cast);
      const examination = new Examination(cast);
      await examination.make(deeds);
      this.#tell('All is looked at');
      this.findings.push(...examination.findings);
    } catch (error) {
      this.findings.push(`The story broke off: ${(error as Error).message}`);
    } finally {
      await cast.photograph('in the end');
      const news = cast.all.flatMap((player) => this.#newsOf(player));
      const record = [...this.steps, ...this.findings, ...news];
      await cast.leave();
      await mkdir(folder, { recursive: true });
      await writeFile(`${folder}/steps.txt`, record.join('\n'));
    }
  }

  async #live(player: Player, index: number): Promise<void> {
    const habits = new Habits(this.#seed * 10 + index);
    for (let step = 0; step < STEPS; step += 1) {
      const random = new SeededRandom((this.#seed * 10 + index) * STEPS + step);
      if (this.#loss > 0 && random.isLucky(0.01)) void this.#cut(player, 1000 + random.below(4000));
      await this.#note(player, takeStep(player, habits, random));
      await player.page.waitForTimeout(random.below(LONGEST_PAUSE));
    }
  }

  /** What everybody does last stays as it is, and one device is with somebody else then. */
  async #end(cast: Cast): Promise<Deed[]> {
    const deeds: Deed[] = [];
    const note = async (deed: Promise<Deed | undefined>) => {
      const done = await deed;
      if (done) deeds.push(done);
      return done?.what ?? 'finds nothing to do';
    };
    const [one, other, jonas, phone] = cast.all;
    const leaver = this.#seed % 2 === 0 ? other : phone;
    await Promise.all([
      one && this.#note(one, note(nameBoard(one, cast))),
      jonas && this.#note(jonas, note(comment(jonas, cast))),
      leaver && this.#note(leaver, changeHands(leaver, 'ines@harbour.example')),
    ]);
    return deeds;
  }

  async #rest(cast: Cast): Promise<void> {
    for (const { network } of cast.all) await network.calm();
    const silence = SILENCE[this.#place === 'OneDrive' ? 'drive' : 'cloud'];
    const isAtRest = () => cast.all.every(({ network }) => network.silence > silence);
    await readUntil(async () => isAtRest(), Boolean, LONGEST_REST);
    await cast.photograph('at rest');
    this.#tell('All are at rest');
  }

  async #note(player: Player, step: Promise<string>): Promise<void> {
    const done = await within(STEP_LIMIT, step).catch(
      (error: Error) => `could not go on: ${error.message.split('\n')[0]}`,
    );
    this.#tell(`${player.name} ${done}`);
  }

  #tell(step: string): void {
    this.steps.push(this.#atTime(Date.now(), step));
  }

  #atTime(at: number, event: string): string {
    return `${((at - this.#start) / 1000).toFixed(1)} s: ${event}`;
  }

  /** Where the device is in the end, and which requests didn't end well. */
  #newsOf({ name, email, page, network }: Player): string[] {
    const mishaps = network.mishaps
      .slice(-TOLD_MISHAPS)
      .map(({ request, at, outcome }) => this.#atTime(at, `${outcome}: ${request}`));
    return [`${name}, used by ${email}, is at ${page.url()}`, ...mishaps];
  }

  async #cut({ name, network, page }: Player, time: number): Promise<void> {
    this.#tell(`${name} loses the network`);
    await network.cut();
    await page.waitForTimeout(time);
    await network.restore();
  }
}
