import { mkdir, writeFile } from 'node:fs/promises';
import { createCanvas } from '@napi-rs/canvas';
import type { FileChooser } from 'playwright-core';
import { SeededRandom } from '#core/testing/seeded-random';
import { Cast } from './cast.ts';
import { comment, type Deed } from './deeds.ts';
import { Examination } from './examination.ts';
import { Habits } from './habits.ts';
import { decide, fates } from './own-canvas.ts';
import { readUntil, within } from './patience.ts';
import { type Place, places } from './places.ts';
import { changeHands, changeHandsInHaste, type Player } from './player.ts';
import { takeStep } from './steps.ts';

/** Of each of them. */
const STEPS = 60;
const LONGEST_PAUSE = 300;
/** Without the network, in milliseconds: a hole in it, or a journey. */
const ABSENCE = { hole: 4000, journey: 12_000 };
/** Whoever looks for a file has done something else when he finds it. */
const LONGEST_SEARCH = 5000;
/** What takes longer hangs. */
const STEP_LIMIT = 40_000;
/** What is done last takes several steps; whoever were still at it later would disturb the rest. */
const LAST_LIMIT = 120_000;
/** What a drive gets waits for ten seconds before it goes up. */
const SILENCE = { cloud: 3000, drive: 12_000 };
const LONGEST_REST = 30_000;

const TOLD_MISHAPS = 10;

const picture = {
  name: 'From the computer.png',
  mimeType: 'image/png',
  buffer: createCanvas(240, 160).toBuffer('image/png'),
};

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
    player.page.on('filechooser', (chooser) => void this.#choose(player, chooser));
    for (let step = 0; step < STEPS; step += 1) {
      const random = new SeededRandom((this.#seed * 10 + index) * STEPS + step);
      if (this.#loss > 0 && random.isLucky(0.01)) {
        const { hole, journey } = ABSENCE;
        void this.#cut(player, 1000 + random.below(random.isLucky(0.4) ? journey : hole));
      }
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
    // Each place sees all of them in turn.
    const fate = fates[Math.floor(this.#seed / places.length) % fates.length] ?? 'named';
    const newcomer = 'ines@harbour.example';
    const isTabletLeft = this.#seed % 2 === 0;
    await Promise.all([
      one && this.#note(one, note(decide(one, this.#place, fate)), LAST_LIMIT),
      jonas && this.#note(jonas, note(comment(jonas, cast)), LAST_LIMIT),
      isTabletLeft
        ? other && this.#note(other, changeHandsInHaste(other, newcomer), LAST_LIMIT)
        : phone && this.#note(phone, changeHands(phone, newcomer), LAST_LIMIT),
    ]);
    return deeds;
  }

  async #rest(cast: Cast): Promise<void> {
    for (const { network } of cast.all) await network.calm();
    const silence = SILENCE[this.#place === 'OneDrive' ? 'drive' : 'cloud'];
    // Whoever hears of no changes yet still shows what was there before.
    const isAtRest = () =>
      cast.all.every(({ network }) => network.isLive && network.silence > silence);
    await readUntil(async () => isAtRest(), Boolean, LONGEST_REST);
    await cast.photograph('at rest');
    this.#tell('All are at rest');
  }

  async #note(player: Player, step: Promise<string>, limit = STEP_LIMIT): Promise<void> {
    const done = await within(limit, step).catch(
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

  /** Where the device is in the end, what it said of failures, and which requests didn't end well. */
  #newsOf({ name, email, page, network, failures }: Player): string[] {
    const mishaps = network.mishaps
      .slice(-TOLD_MISHAPS)
      .map(({ request, at, outcome }) => this.#atTime(at, `${outcome}: ${request}`));
    const told = failures.map(({ text, at }) => this.#atTime(at, `says “${text}”`));
    return [`${name}, used by ${email}, is at ${page.url()}`, ...told, ...mishaps];
  }

  /** Gives the page a picture of the computer's own. */
  async #choose({ name, page }: Player, chooser: FileChooser): Promise<void> {
    const time = new SeededRandom(this.steps.length).below(LONGEST_SEARCH);
    await page.waitForTimeout(time).catch(() => {});
    // The page may have been left meanwhile.
    await chooser.setFiles(picture).then(
      () => this.#tell(`${name} finds a file`),
      () => {},
    );
  }

  async #cut({ name, network, page }: Player, time: number): Promise<void> {
    this.#tell(`${name} loses the network`);
    await network.cut();
    await page.waitForTimeout(time);
    await network.restore();
  }
}
