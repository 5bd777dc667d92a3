import { type PageChange, partsIn, stepsOf } from '#drawing';
import * as pb from '#protocol';
import { note } from '../../../log';
import { newNumber } from '../identifiers';
import type { Notice } from '../notices';
import { Page, type PageBoard } from '../page';
import type { PageStorage } from '../page-storage';
import { CommitOrder } from './commit-order';
import { type Commit, KnownPage, ownName } from './known-page';
import type { Line } from './line';
import { lostWords } from './lost-words';
import { Outbox, type Wait } from './outbox';
import { OutgoingStream } from './outgoing-stream';
import { type OwnStep, OwnSteps } from './own-steps';
import { framedBy, type PictureUpload, withPicturesApart } from './pictures';
import type { Windows } from './windows';
import { onPage, pageIdOf } from './wire';

/** New steps of others come to the device in portions. */
const STORING_PAUSE = 1000;

export interface BoardParts {
  readonly storage: PageStorage;
  readonly windows: Windows;
  readonly upload: PictureUpload;
  tell(notice: Notice, words?: string): void;
  /** Own steps are on their way, or no longer. */
  waits(wait: Wait): void;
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
    if (this.#isTold && this.#line?.isOpen) this.#line.send(this.#event().setStreamUpdate(update));
  });
  readonly #pages = new Map<string, KnownPage>();
  readonly #unstored = new Set<KnownPage>();
  /** The steps that brought pictures from here, by the objects in which these are. */
  readonly #framings = new Map<string, OwnStep>();
  #storing: ReturnType<typeof setTimeout> | undefined;
  /** The connection on which the service can be asked about the board. */
  #line: Line | undefined;
  /** The user is there: the service tells all that happens on the board. */
  #isTold = false;
  #order = this.#newOrder();

  private constructor(boardId: string, parts: BoardParts, own: OwnSteps) {
    this.boardId = boardId;
    this.#parts = parts;
    this.#own = own;
    this.#outbox = new Outbox(boardId, own, {
      upload: parts.upload,
      refuse: (step, notice) => this.#refuse(step, notice),
      ask: (pageIds) => this.#ask(pageIds),
      waits: parts.waits,
    });
  }

  static async load(boardId: string, parts: BoardParts): Promise<ServiceBoard> {
    const own = await OwnSteps.load(parts.storage, boardId, parts.windows);
    const board = new ServiceBoard(boardId, parts, own);
    // What was done there may have to be kept from what others have deleted since.
    for (const pageId of board.#unsentPages()) {
      const stored = await parts.storage.log(pageId);
      if (stored && !stored.isDamaged) board.#known(pageId).recall(stored.file.getPageEventsList());
    }
    return board;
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
    const steps = withPicturesApart(step);
    for (const each of steps) each.setMessageId(newNumber()).setUserId(this.#parts.storage.userId);
    const own = this.#own.add(page.pageId, steps);
    for (const each of own) {
      const magnetId = framedBy(each.step);
      if (magnetId) this.#framings.set(magnetId, each);
    }
    page.update((layers) =>
      own.map((each) => layers.lay(ownName(each), each.step)).reduce(withPictures),
    );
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

  /** Whether the service has yet to take something that was done here. */
  get hasSteps(): boolean {
    return this.#outbox.hasSteps;
  }

  /**
   * Sends what was left when a connection broke, or when the application ended, though the user isn't
   * there. First the service has to tell what has become of the pages.
   */
  sendRest(line: Line): void {
    if (this.#outbox.line || !this.#outbox.hasSteps) return;
    this.#line = line;
    this.#ask(this.#unsentPages());
  }

  hear(event: pb.ComposerEvent, envelope: pb.PlimMessage, line: Line): void {
    const snapshot = event.getPagesSnapshot();
    if (line !== this.#line) this.disconnect();
    this.#line = line;
    if (snapshot && isForGuests(snapshot) && !this.#isTold) this.#enter();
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
      const commit = commitOf(event, envelope);
      if (this.#isTold) this.#order.add(commit, commit.number);
      // Elsewhere the user hears only what has come of their own steps.
      else this.#take(commit);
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

  /** The service no longer tells what happens on the board, but still takes what is on its way. */
  leave(): void {
    this.#isTold = false;
    this.#order.stop();
    this.#order = this.#newOrder();
    for (const known of this.#pages.values()) known.watch((passing) => passing.leaveAll());
  }

  disconnect(): void {
    this.leave();
    this.#line = undefined;
    this.#outbox.line = undefined;
    for (const known of this.#pages.values()) known.forget();
  }

  #enter() {
    this.leave();
    for (const known of this.#pages.values()) known.forget();
    this.#isTold = true;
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
      (commit) => this.#take(commit),
      () => this.#ask([...this.#pages.keys()]),
    );
  }

  #take(commit: Commit) {
    const known = this.#known(commit.pageId);
    known.add(commit);
    if (known.isLive) this.#storeSoon(known);
    if (this.#framings.size > 0) this.#fillAgain(known.page, commit);
  }

  /** Who deletes a frame and takes that back after its picture has come brings it back empty. */
  #fillAgain(page: Page, { steps }: Commit) {
    for (const magnet of partsIn(steps, pb.Magnet)) {
      const framing = this.#framings.get(magnet.getMagnetId())?.step;
      const isEmpty = magnet.getImage()?.getUri() === '';
      // One that is still on its way will fill it.
      if (isEmpty && framing && !this.#own.find(framing)) this.edit(page, framing.clone());
    }
  }

  #unsentPages(): string[] {
    return [...new Set([...this.#own].map(({ pageId }) => pageId))];
  }

  #known(pageId: string): KnownPage {
    const known = this.#pages.get(pageId) ?? new KnownPage(new Page(pageId, this), this.#own);
    this.#pages.set(pageId, known);
    return known;
  }

  #takeSnapshot(snapshot: pb.PagesSnapshot, line: Line) {
    const files = snapshot.getPageFilesList();
    for (const file of files) {
      const known = this.#known(file.getPageId());
      known.take(file);
      this.#storeSoon(known);
    }
    if (this.#isTold) {
      const listed = snapshot.getAllPageIdsList().map((pageId) => this.#known(pageId));
      this.#noteDeleted(listed);
      if (this.#isAskingFor(listed) || listed.length === 0) return;
      // Each page leaves out what its own log has already.
      this.#order.startAfter(Math.min(...listed.map(({ commit }) => commit)));
    } else if (files.length > 0) {
      if (this.#isAskingFor(this.#unsentPages().map((pageId) => this.#known(pageId)))) return;
    }
    this.#outbox.line = line;
    for (const file of files) this.#outbox.answered(file.getPageId());
  }

  /**
   * What comes to a deleted page from without a network brings that back. What was only under way when its user
   * saw it go must not.
   */
  #noteDeleted(listed: readonly KnownPage[]) {
    for (const known of this.#pages.values()) {
      const { page, isLive } = known;
      page.isDeleted = !listed.includes(known);
      if (!page.isDeleted || !isLive) continue;
      for (const own of this.#own.ofPage(page.pageId)) this.#refuse(own, 'refused');
    }
  }

  /** Asks for those of the pages that have not come yet, and says whether there are any. */
  #isAskingFor(pages: readonly KnownPage[]): boolean {
    const missing = pages.filter(({ isLive }) => !isLive);
    if (missing.length > 0) this.#ask(missing.map(({ page }) => page.pageId));
    return missing.length > 0;
  }

  #refuse(own: OwnStep, notice: Notice) {
    const { page } = this.#known(own.pageId);
    const framed = partsIn(own.step, pb.Magnet).map((magnet) => magnet.getMagnetId());
    const pictures = this.#own
      .ofPage(own.pageId)
      .filter(({ step }) => framed.includes(framedBy(step) ?? ''));
    for (const each of [own, ...pictures]) {
      this.#own.delete(each);
      this.#framings.delete(framedBy(each.step) ?? '');
      page.update((layers) => layers.lift(ownName(each)));
    }
    page.tell((listener) => listener.refused?.(own.step));
    const reason = page.isDeleted ? 'pageDeleted' : notice;
    this.#parts.tell(reason, lostWords(own.step, page.content));
    // Nobody wants an empty frame.
    const magnetId = framedBy(own.step);
    if (magnetId && !page.isDeleted) {
      const deletion = new pb.PageEventDeleteMagnet().setMagnetId(magnetId);
      this.edit(page, new pb.PageEvent().setDeleteMagnet(deletion));
    }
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

/** Only who has the board open is told which pages there are. */
export const isForGuests = (snapshot: pb.PagesSnapshot) => snapshot.getAllPageIdsList().length > 0;

/** Pictures stand in frames that the step before them has brought. */
const withPictures = (framed: PageChange, { items }: PageChange): PageChange => ({
  ...framed,
  items: framed.items.map((item) => items.find(({ key }) => key === item.key) ?? item),
});

const commitOf = (event: pb.ComposerEvent, envelope: pb.PlimMessage): Commit => ({
  pageId: pageIdOf(event),
  number: event.getCommitIndex(),
  steps: stepsOf(event).map((step) =>
    step.setGuestId(envelope.getGuestId()).setUserId(envelope.getUserId()),
  ),
});
