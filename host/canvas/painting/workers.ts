import { note } from '../../log';
import { ImageFiles } from './image-files';
import type { FromWorker, Painting, PictureOrder, SceneChange, ToWorker } from './messages';
import { pageFonts } from './page-fonts';

/** A job that somebody waits for is done before one that only might be needed. */
export type Urgency = 'now' | 'soon' | 'later';
const URGENCIES = ['now', 'soon', 'later'] as const satisfies readonly Urgency[];

/** What a worker has at hand, so that it need not wait for the page to give it the next. */
const AHEAD = 2;

interface Job {
  readonly id: number;
  /** Made when its turn comes: another page may be on show by then. */
  readonly message: () => ToWorker & { readonly id: number };
  readonly urgency: Urgency;
  /** Asked when its turn comes: much is overtaken by then. */
  readonly isWanted: () => boolean;
  readonly done: (answer: FromWorker & { readonly id: number }) => void;
}

interface Hand {
  readonly worker: Worker;
  readonly jobs: Map<number, Job>;
}

export interface WorkersListener {
  /** Something waits to be handed out. */
  onPainting(): void;
  /** An image is there that paintings lacked. */
  onImage(): void;
  /** Images are there that files were made without. */
  onLateImages(): void;
}

/** All that is needed to order pictures of the page on show. */
export type Paints = Pick<PaintingWorkers, 'paint'>;

/** Workers that all know the page on show and share the pictures that are to be made of it. */
export class PaintingWorkers {
  readonly images = new ImageFiles();
  readonly #count: number;
  readonly #listener: WorkersListener;
  #begun: readonly Hand[] | undefined;
  readonly #waiting = new Set<Job>();
  readonly #finished: (() => void)[] = [];
  #lastId = 0;
  #version = 0;

  constructor(count: number, listener: WorkersListener) {
    this.#count = count;
    this.#listener = listener;
  }

  /** They begin with the first page: whoever signs in does not need them yet. */
  get #hands(): readonly Hand[] {
    this.#begun ??= Array.from({ length: this.#count }, () => this.#begin());
    return this.#begun;
  }

  #begin(): Hand {
    const { onPainting, onImage, onLateImages } = this.#listener;
    const worker = new Worker(new URL('./worker/index.ts', import.meta.url), { type: 'module' });
    const hand: Hand = { worker, jobs: new Map() };
    worker.addEventListener('message', ({ data }: MessageEvent<FromWorker>) => {
      // After all that was painted without it.
      if (data.kind === 'arrived') this.#finished.push(onImage);
      else if (data.kind === 'late') onLateImages();
      else if (data.kind === 'find') void this.#find(worker, data.id, data.source);
      else this.#finish(hand, data);
      if (data.kind === 'painted' || data.kind === 'arrived') onPainting();
    });
    worker.postMessage({ kind: 'fonts', fonts: pageFonts() } satisfies ToWorker);
    return hand;
  }

  async #find(worker: Worker, id: number, source: string | Blob) {
    const image = await this.images.find(source).catch(note('canvas'));
    worker.postMessage({ kind: 'found', id, image: image ?? undefined } satisfies ToWorker);
  }

  /** How many changes of the page there were; a painting tells how many of them it shows. */
  get version(): number {
    return this.#version;
  }

  change(change: SceneChange): void {
    this.#version += 1;
    this.#tellAll({ kind: 'change', change });
  }

  /** Gives up to so many paintings to those who ordered them, and tells whether there are more. */
  handOut(most: number): boolean {
    for (const give of this.#finished.splice(0, most)) give();
    return this.#finished.length > 0;
  }

  retryImages(): void {
    this.#tellAll({ kind: 'retry' });
  }

  /** Without an answer if it is no longer wanted when its turn comes; without a painting if it fails. */
  paint(
    order: PictureOrder,
    urgency: Urgency,
    isWanted: () => boolean,
    done: (painting: Painting | undefined) => void,
  ): void {
    const id = this.#nextId();
    this.#add({
      id,
      message: () => ({ kind: 'paint', id, order }),
      urgency,
      isWanted,
      done: (answer) => done(answer.kind === 'painted' ? answer.painting : undefined),
    });
  }

  /** Makes files of the page on show, or of the one that `getPage` gives in its place. */
  save(
    orders: readonly PictureOrder[],
    getPage: () => SceneChange | undefined,
  ): Promise<readonly Blob[]> {
    const id = this.#nextId();
    return new Promise((resolve, reject) => {
      this.#add({
        id,
        message: () => ({ kind: 'save', id, orders, page: getPage() }),
        urgency: 'later',
        isWanted: () => true,
        done(answer) {
          if (answer.kind === 'saved') resolve(answer.files);
          else reject(new Error(answer.kind === 'failed' ? answer.reason : 'No picture was made.'));
        },
      });
    });
  }

  #nextId(): number {
    this.#lastId += 1;
    return this.#lastId;
  }

  #tellAll(message: ToWorker) {
    for (const { worker } of this.#hands) worker.postMessage(message);
  }

  #add(job: Job) {
    this.#waiting.add(job);
    this.#share();
  }

  #finish(hand: Hand, answer: FromWorker & { readonly id: number }) {
    const job = hand.jobs.get(answer.id);
    hand.jobs.delete(answer.id);
    this.#share();
    if (!job) return;
    if (answer.kind === 'painted') this.#finished.push(() => job.done(answer));
    else job.done(answer);
  }

  #share() {
    for (let round = 0; round < AHEAD; round++) {
      for (const hand of this.#hands) {
        const job = hand.jobs.size <= round && this.#next();
        if (!job) continue;
        hand.jobs.set(job.id, job);
        hand.worker.postMessage(job.message());
      }
    }
  }

  #next(): Job | undefined {
    for (const urgency of URGENCIES) {
      for (const job of this.#waiting) {
        if (job.urgency !== urgency) continue;
        this.#waiting.delete(job);
        if (job.isWanted()) return job;
      }
    }
    return undefined;
  }
}
