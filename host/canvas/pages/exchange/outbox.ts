import { editOf } from '#drawing';
import { Turns } from '../../turns';
import type { Notice } from '../notices';
import type { Line } from './line';
import type { OwnStep, OwnSteps } from './own-steps';
import { hasPictures, type PictureUpload, UnusablePicture, withUploaded } from './pictures';

/** After this time without a confirmation a step counts as late. */
const PATIENCE = 3000;
/** The service may be asked about late steps this often: it answers with whole pages. */
const ASKING_PAUSE = 10_000;

/** Whether steps are on their way: for a moment, or for longer than they should. */
export type Wait = 'none' | 'short' | 'long';

interface Duties {
  readonly upload: PictureUpload;
  /** The service will never take the step. */
  refuse(own: OwnStep, notice: Notice): void;
  /** Asks the service what it has of these pages. */
  ask(pageIds: readonly string[]): void;
  /** It is another one than before. */
  waits(wait: Wait): void;
}

/** Brings the user's own steps to the service in their order. */
export class Outbox {
  readonly #boardId: string;
  readonly #own: OwnSteps;
  readonly #duties: Duties;
  /** After a long time without a network there may be much to send. */
  readonly #turns = new Turns();
  #line: Line | undefined;
  #isUploading = false;
  #wait: Wait = 'none';
  /** The first of the steps that are on their way, and when the one before it had arrived. */
  #oldest: OwnStep | undefined;
  #confirmedAt = 0;
  #watch: ReturnType<typeof setInterval> | undefined;

  constructor(boardId: string, own: OwnSteps, duties: Duties) {
    this.#boardId = boardId;
    this.#own = own;
    this.#duties = duties;
  }

  /** Whether there is anything to send from this window. */
  get hasSteps(): boolean {
    return [...this.#own].some(({ isElsewhere }) => !isElsewhere);
  }

  get line(): Line | undefined {
    return this.#line;
  }

  /** With another line everything that is not confirmed is sent again. */
  set line(line: Line | undefined) {
    if (line === this.#line) return;
    this.#line = line;
    for (const own of this.#own) own.sentAt = own.uploadedSince = undefined;
    this.#oldest = undefined;
    if (!line) return;
    this.send();
    this.#keepWatch();
  }

  send(): void {
    const line = this.#line;
    if (!line?.isOpen) return;
    const due = this.#due();
    for (const own of due) {
      own.sentAt = Date.now();
      this.#turns.do(() => this.#sendOn(line, own));
    }
    if (due.length > 0) this.#keepWatch();
  }

  #sendOn(line: Line, own: OwnStep) {
    if (line !== this.#line) return;
    const event = editOf(own.pageId, own.step)
      .setMessageId(own.messageId)
      .setBoardId(this.#boardId);
    if (!line.send(event)) this.#duties.refuse(own, 'tooLarge');
  }

  /** The service may have these already, from a window that is closed now. */
  check(steps: readonly OwnStep[]): void {
    for (const own of steps) own.sentAt = own.askedAt = Date.now();
    this.#duties.ask(steps.map(({ pageId }) => pageId));
    this.#keepWatch();
  }

  /** The service has told what it has of a page: what it was asked for and lacks is sent again. */
  answered(pageId: string): void {
    for (const own of this.#own.ofPage(pageId)) {
      if (own.askedAt && (own.sentAt ?? 0) <= own.askedAt) own.sentAt = undefined;
    }
    this.send();
  }

  /** What can leave now. Pictures are uploaded one after another, and nothing waits for them. */
  #due(): OwnStep[] {
    const open = [...this.#own].filter((own) => !own.isElsewhere && own.sentAt === undefined);
    const pictures = open.filter(({ step }) => hasPictures(step));
    if (pictures.length === 0) return open;
    for (const own of pictures) own.uploadedSince ??= Date.now();
    // One that cannot be uploaded for now lets the others pass.
    const [next] = pictures.sort((a, b) => (a.triedAt ?? 0) - (b.triedAt ?? 0));
    if (next && !this.#isUploading) void this.#upload(next);
    this.#keepWatch();
    return open.filter((own) => !pictures.includes(own));
  }

  async #upload(own: OwnStep) {
    this.#isUploading = true;
    own.triedAt = Date.now();
    const line = this.#line;
    try {
      own.step = await withUploaded(own.step, this.#duties.upload);
      own.uploadedSince = undefined;
      // On a later visit to the board the step may have been sent already.
      if (line === this.#line) await this.#own.keep([own]);
    } catch (error) {
      // On another line it may have been refused to another user, whose picture it is not.
      const isRefused = error instanceof UnusablePicture && line === this.#line;
      if (isRefused) this.#duties.refuse(own, 'refused');
      else await new Promise((resolve) => setTimeout(resolve, PATIENCE));
    }
    this.#isUploading = false;
    this.send();
  }

  #tell(wait: Wait) {
    if (wait === this.#wait) return;
    this.#wait = wait;
    this.#duties.waits(wait);
  }

  #keepWatch() {
    if (this.#wait === 'none' && this.hasSteps) this.#tell('short');
    this.#watch ??= setInterval(() => this.#look(), PATIENCE / 3);
  }

  #endWatch() {
    clearInterval(this.#watch);
    this.#watch = undefined;
  }

  #look() {
    // What waits without a line goes on waiting.
    if (!this.#line) return this.#endWatch();
    const sent = [...this.#own].filter(({ sentAt }) => sentAt !== undefined);
    const uploads = [...this.#own].flatMap(({ uploadedSince }) => uploadedSince ?? []);
    // Much takes its time: nothing is late as long as one step after the other is confirmed.
    if (this.#oldest && this.#oldest !== sent[0]) this.#confirmedAt = Date.now();
    // One that was late is no less so for being sent again.
    const isStillLate = this.#wait === 'long' && sent.length > 0 && this.#oldest === sent[0];
    this.#oldest = sent[0];
    const late = sent.filter(
      ({ sentAt = 0 }) => Date.now() - Math.max(sentAt, this.#confirmedAt) > PATIENCE,
    );
    const isSlow = uploads.some((since) => Date.now() - since > PATIENCE);
    const isDone = sent.length + uploads.length === 0;
    this.#tell(isSlow || isStillLate || late.length > 0 ? 'long' : isDone ? 'none' : 'short');
    if (isDone) this.#endWatch();
    const open = late.filter(({ askedAt = 0 }) => Date.now() - askedAt > ASKING_PAUSE);
    for (const own of open) own.askedAt = Date.now();
    if (open.length > 0) this.#duties.ask(open.map(({ pageId }) => pageId));
  }
}
