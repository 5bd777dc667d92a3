import { stepsOf } from '#drawing';
import * as pb from '#protocol';
import { note } from '../../../log';
import { newNumber } from '../identifiers';
import type { Notice } from '../notices';
import { Page, type PageBoard } from '../page';
import type { PageStorage } from '../page-storage';
import { CommitOrder } from './commit-order';
import { type Commit, KnownPage, ownName } from './known-page';
import type { Line } from './line';
import { Outbox } from './outbox';
import { OutgoingStream } from './outgoing-stream';
import { type OwnStep, OwnSteps } from './own-steps';
import type { PictureUpload } from './pictures';
import type { Windows } from './windows';
import { onPage, pageIdOf } from './wire';

/** New steps of others come to the device in portions. */
const STORING_PAUSE = 1000;

export interface BoardParts {
  readonly storage: PageStorage;
  readonly windows: Windows;
  readonly upload: PictureUpload;
  tell(notice: Notice): void;
  /** Own steps are waiting for longer than they should, or no longer. */
  late(isLate: boolean): void;
}

/** A board of the service: equal with that of all others who have it open. */
export class ServiceBoard implements PageBoard {
  readonly boardId: string;
  /** The service paints its own. */
  readonly needsPicture = false;
  readonly #parts: BoardParts;
  readonly #own: OwnSteps;
  readonly #outbox: Outbox;
  readonly #stream = new OutgoingStream((update) => {
    if (this.#line?.isOpen) this.#line.send(this.#event().setStreamUpdate(update));
  });
  readonly #pages = new Map<string, KnownPage>();
  readonly #unstored = new Set<KnownPage>();
  #storing: ReturnType<typeof setTimeout> | undefined;
  /** The connection on which the service tells of the board. */
  #line: Line | undefined;
  #order = this.#newOrder();

  private constructor(boardId: string, parts: BoardParts, own: OwnSteps) {
    this.boardId = boardId;
    this.#parts = parts;
    this.#own = own;
    this.#outbox = new Outbox(boardId, own, {
      upload: parts.upload,
      refuse: (step, notice) => this.#refuse(step, notice),
      ask: (pageIds) => this.#ask(pageIds),
      late: parts.late,
    });
  }

  static async load(boardId: string, parts: BoardParts): Promise<ServiceBoard> {
    const own = await OwnSteps.load(parts.storage, boardId, parts.windows);
    return new ServiceBoard(boardId, parts, own);
  }

  /** The page with what the device has of it, unless the service has told more already. */
  async open(pageId: string): Promise<KnownPage> {
    const known = this.#known(pageId);
    if (!known.page.isKnown) {
      const stored = await this.#parts.storage.log(pageId);
      if (stored) known.recall(stored.file.getPageEventsList());
      if (stored?.isDamaged && !this.#line) this.#parts.tell('damaged');
    }
    known.show();
    return known;
  }

  edit(page: Page, step: pb.PageEvent): void {
    step.setMessageId(newNumber()).setUserId(this.#parts.storage.userId);
    const own = this.#own.add(page.pageId, step);
    page.update((layers) => layers.lay(ownName(own), step));
    this.#outbox.send();
  }

  stream(page: Page, update: pb.StreamUpdate): void {
    this.#stream.add(onPage(page.pageId, update));
  }

  async keepPicture(): Promise<void> {}

  /** Steps may leave again. */
  resume(): void {
    this.#outbox.send();
  }

  hear(event: pb.ComposerEvent, envelope: pb.PlimMessage, line: Line): void {
    if (line !== this.#line) this.#enter(line);
    const snapshot = event.getPagesSnapshot();
    const streamed = event.getStreamUpdate();
    const guestId = envelope.getGuestId();
    if (snapshot) {
      this.#takeSnapshot(snapshot, line);
    } else if (streamed) {
      const known = this.#pages.get(pageIdOf(streamed));
      if (guestId !== line.guestId) known?.watch((passing) => passing.hear(guestId, streamed));
    } else if (event.getPageCompacted()) {
      const known = this.#known(pageIdOf(event));
      this.#order.await(event.getCommitIndex(), () => known.shorten());
    } else if (event.getAccepted()) {
      this.#order.add(commitOf(event, envelope), event.getCommitIndex());
    } else {
      for (const step of stepsOf(event)) {
        const own = this.#own.find(step);
        if (own) this.#refuse(own, 'refused');
      }
    }
  }

  guestLeft(guestId: string): void {
    for (const known of this.#pages.values()) known.watch((passing) => passing.leave(guestId));
  }

  /** The service no longer tells what happens on the board. */
  leave(): void {
    this.#line = undefined;
    this.#outbox.line = undefined;
    this.#order.stop();
    this.#order = this.#newOrder();
    for (const known of this.#pages.values()) known.leave();
  }

  #enter(line: Line) {
    this.leave();
    this.#line = line;
    this.#takeOver().catch(note('canvas'));
  }

  /** Sends what was left behind in windows that were closed since the board was loaded. */
  async #takeOver() {
    const taken = await this.#own.takeOver();
    if (taken.length === 0) return;
    for (const { pageId } of taken) this.#known(pageId).renew();
    this.#outbox.check(taken);
  }

  #newOrder() {
    return new CommitOrder<Commit>(
      (commit) => {
        const known = this.#known(commit.pageId);
        known.add(commit);
        this.#storeSoon(known);
      },
      () => this.#ask([...this.#pages.keys()]),
    );
  }

  #known(pageId: string): KnownPage {
    const known = this.#pages.get(pageId) ?? new KnownPage(new Page(pageId, this), this.#own);
    this.#pages.set(pageId, known);
    return known;
  }

  #takeSnapshot(snapshot: pb.PagesSnapshot, line: Line) {
    for (const file of snapshot.getPageFilesList()) {
      const known = this.#known(file.getPageId());
      known.take(file);
      this.#storeSoon(known);
    }
    const listed = snapshot.getAllPageIdsList().map((pageId) => this.#known(pageId));
    const missing = listed.filter(({ isLive }) => !isLive);
    if (missing.length > 0) this.#ask(missing.map(({ page }) => page.pageId));
    if (missing.length > 0 || listed.length === 0) return;
    // Each page leaves out what its own log has already.
    this.#order.startAfter(Math.min(...listed.map(({ commit }) => commit)));
    this.#outbox.line = line;
    for (const file of snapshot.getPageFilesList()) this.#outbox.answered(file.getPageId());
  }

  #refuse(own: OwnStep, notice: Notice) {
    const { page } = this.#known(own.pageId);
    this.#own.delete(own);
    page.update((layers) => layers.lift(ownName(own)));
    page.tell((listener) => listener.refused?.(own.step));
    this.#parts.tell(notice);
  }

  #ask(pageIds: readonly string[]) {
    const request = new pb.RequestPages().setPageIdsList([...new Set(pageIds)]);
    this.#line?.send(this.#event().setRequestPages(request));
  }

  #event() {
    return new pb.ComposerEvent().setMessageId(newNumber()).setBoardId(this.boardId);
  }

  #storeSoon(known: KnownPage) {
    this.#unstored.add(known);
    this.#storing ??= setTimeout(() => this.#store(), STORING_PAUSE);
  }

  #store() {
    this.#storing = undefined;
    for (const { page, steps } of this.#unstored) {
      void this.#parts.storage.follow(page.pageId, steps);
    }
    this.#unstored.clear();
  }
}

const commitOf = (event: pb.ComposerEvent, envelope: pb.PlimMessage): Commit => ({
  pageId: pageIdOf(event),
  number: event.getCommitIndex(),
  steps: stepsOf(event).map((step) =>
    step.setGuestId(envelope.getGuestId()).setUserId(envelope.getUserId()),
  ),
});
