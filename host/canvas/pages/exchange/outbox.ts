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

interface Duties {
  readonly upload: PictureUpload;
  /** The service will never take the step. */
  refuse(own: OwnStep, notice: Notice): void;
  /** Asks the service what it has of these pages. */
  ask(pageIds: readonly string[]): void;
  /** Steps have become late, or none is any more. */
  late(isLate: boolean): void;
}

/** Brings the user's own steps to the service, those of each page in their order. */
export class Outbox {
  readonly #boardId: string;
  readonly #own: OwnSteps;
  readonly #duties: Duties;
  /** After a long time without a network there may be much to send. */
  readonly #turns = new Turns();
  #line: Line | undefined;
  /** The first of the steps that are on their way, and when the one before it had arrived. */
  #oldest: OwnStep | undefined;
  #confirmedAt = 0;
  #watch: ReturnType<typeof setInterval> | undefined;

  constructor(boardId: string, own: OwnSteps, duties: Duties) {
    this.#boardId = boardId;
    this.#own = own;
    this.#duties = duties;
  }

  /** With another line everything that is not confirmed is sent again. */
  set line(line: Line | undefined) {
    if (line === this.#line) return;
    this.#line = line;
    for (const own of this.#own) own.sentAt = own.uploadedSince = undefined;
    this.send();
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

  /** What comes after a picture waits for it: it may be about the picture. */
  #due(): OwnStep[] {
    const waiting = new Set<string>();
    return [...this.#own].filter((own) => {
      if (own.isElsewhere || own.sentAt !== undefined || waiting.has(own.pageId)) return false;
      if (!hasPictures(own.step)) return true;
      waiting.add(own.pageId);
      void this.#upload(own);
      return false;
    });
  }

  async #upload(own: OwnStep) {
    own.uploadedSince ??= Date.now();
    this.#keepWatch();
    if (own.isUploading) return;
    own.isUploading = true;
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
    own.isUploading = false;
    this.send();
  }

  #keepWatch() {
    this.#watch ??= setInterval(() => this.#look(), PATIENCE / 3);
  }

  #look() {
    const sent = [...this.#own].filter(({ sentAt }) => sentAt !== undefined);
    const uploads = [...this.#own].flatMap(({ uploadedSince }) => uploadedSince ?? []);
    // Much takes its time: nothing is late as long as one step after the other is confirmed.
    if (this.#oldest && this.#oldest !== sent[0]) this.#confirmedAt = Date.now();
    this.#oldest = sent[0];
    const late = sent.filter(
      ({ sentAt = 0 }) => Date.now() - Math.max(sentAt, this.#confirmedAt) > PATIENCE,
    );
    const isSlow = uploads.some((since) => Date.now() - since > PATIENCE);
    this.#duties.late(isSlow || late.length > 0);
    if (sent.length + uploads.length === 0) {
      clearInterval(this.#watch);
      this.#watch = undefined;
    }
    const open = late.filter(({ askedAt = 0 }) => Date.now() - askedAt > ASKING_PAUSE);
    for (const own of open) own.askedAt = Date.now();
    if (open.length > 0) this.#duties.ask(open.map(({ pageId }) => pageId));
  }
}
