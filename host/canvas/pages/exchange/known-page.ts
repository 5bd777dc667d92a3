import { draftOf, PageLog, stepsToKeep } from '#drawing';
import type * as pb from '#protocol';
import { isContinued } from '../../../offline/page-logs';
import type { Page } from '../page';
import type { OwnStep, OwnSteps } from './own-steps';
import { PassingEdits, passingName } from './passing-edits';

/** Steps that the service has accepted together. */
export interface Commit {
  readonly pageId: string;
  readonly number: number;
  readonly steps: readonly pb.PageEvent[];
}

export const ownName = ({ messageId }: Pick<OwnStep, 'messageId'>) => `own ${messageId}`;

/** The log of a page as far as it has come here, whether the page is open or not. */
export class KnownPage {
  /** As the user sees it; only pages that somebody has asked for are worth replaying. */
  readonly page: Page;
  readonly #passing: PassingEdits;
  readonly #own: OwnSteps;
  #steps: pb.PageEvent[] = [];
  #isShown = false;
  /** The last commit that the log holds, while the service keeps it up to date. */
  #commit: number | undefined;
  #early: Commit[] = [];

  constructor(page: Page, own: OwnSteps) {
    this.page = page;
    this.#passing = new PassingEdits(page);
    this.#own = own;
  }

  get steps(): readonly pb.PageEvent[] {
    return this.#steps;
  }

  get commit(): number {
    return this.#commit ?? 0;
  }

  get isLive(): boolean {
    return this.#commit !== undefined;
  }

  show(): void {
    if (this.#isShown) return;
    this.#isShown = true;
    this.#load();
  }

  /** Takes the log that the device had stored. */
  recall(steps: pb.PageEvent[]): void {
    if (this.page.isKnown) return;
    this.#steps = steps;
    this.page.know();
    this.#load();
  }

  /** Takes the log that the service has sent. */
  take(file: pb.PageFile): void {
    const commit = file.getCommitIndex();
    if (this.#commit !== undefined && commit < this.#commit) return;
    const wasLive = this.isLive;
    this.#commit = commit;
    this.page.know();
    this.#keepWork(() => this.#follow(file.getPageEventsList()));
    const early = this.#early.sort((a, b) => a.number - b.number);
    this.#early = [];
    for (const each of early) this.add(each);
    if (!wasLive) this.page.tell((listener) => listener.caughtUp?.());
  }

  add(commit: Commit): void {
    if (this.#commit === undefined) {
      this.#early.push(commit);
    } else if (commit.number > this.#commit) {
      this.#commit = commit.number;
      const append = () => {
        for (const step of commit.steps) this.#append(step);
      };
      if (this.#takesAway(commit)) this.#keepWork(append);
      else append();
    }
  }

  /** Whether others have deleted anything while something of the user's own is on its way. */
  #takesAway({ steps }: Commit): boolean {
    const isOwn = steps.some((step) => this.#own.find(step));
    if (isOwn || !this.#isShown || this.#unsent.length === 0) return false;
    const { content } = this.page;
    const { contents, layers } = draftOf(steps, content);
    return layers.length < content.layers.length || [...contents.values()].includes(undefined);
  }

  /**
   * What was drawn or written here, and the service has yet to hear of, stays though somebody has deleted its
   * place meanwhile.
   */
  #keepWork(change: () => void) {
    const unsent = this.#unsent;
    const before = unsent.length > 0 && draftOf(unsent, new PageLog(this.#steps).content).contents;
    change();
    const left = this.#unsent;
    if (!before || left.length === 0) return;
    const kept = stepsToKeep(left, before, new PageLog(this.#steps).content);
    for (const step of kept) this.page.edit(step);
  }

  get #unsent(): pb.PageEvent[] {
    const own = this.#own.ofPage(this.page.pageId).filter(({ isElsewhere }) => !isElsewhere);
    return own.map(({ step }) => step);
  }

  /** The service has made its log shorter. Else what was deleted before would come back to another place here. */
  shorten(): void {
    if (this.#isShown) {
      this.page.update((page) => {
        const change = page.shorten();
        this.#steps = [...page.steps];
        return change;
      });
    } else {
      const log = new PageLog(this.#steps);
      log.shorten();
      this.#steps = [...log.steps];
    }
  }

  /** Somebody is doing something, or has left. */
  watch(work: (passing: PassingEdits) => void): void {
    if (this.#isShown) work(this.#passing);
  }

  /** What the log holds is old. */
  forget(): void {
    this.#commit = undefined;
    this.#early = [];
  }

  #follow(steps: pb.PageEvent[]) {
    const hasOnlyGrown = isContinued(this.#steps, steps);
    if (hasOnlyGrown) for (const step of steps.slice(this.#steps.length)) this.#append(step);
    const confirmed = steps.flatMap((step) => this.#own.find(step) ?? []);
    for (const own of confirmed) this.#own.delete(own);
    if (hasOnlyGrown && confirmed.length === 0) return;
    this.#steps = steps;
    this.#load();
  }

  #append(step: pb.PageEvent) {
    const own = this.#own.find(step);
    if (own) this.#own.delete(own);
    // The page holds the very step already: it then knows that nothing changes.
    const accepted = own?.step.setGuestId(step.getGuestId()) ?? step;
    this.#steps.push(accepted);
    const name = own ? ownName(own) : passingName(step.getGuestId());
    if (!this.#isShown) return;
    this.page.update((page) => page.accept(accepted, name));
    this.#passing.settle();
  }

  /** Shows also what has come to the user's own steps. */
  renew(): void {
    this.#load();
  }

  #load() {
    const own = this.#own.ofPage(this.page.pageId);
    const loose = own.map((each) => ({ name: ownName(each), step: each.step }));
    if (!this.#isShown) return;
    this.page.update((page) => page.load(this.#steps, loose));
    this.#passing.settle();
  }
}
