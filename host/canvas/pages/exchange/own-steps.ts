import * as pb from '#protocol';
import { note } from '../../../log';
import { Turns } from '../../turns';
import type { PageStorage } from '../page-storage';
import type { Windows } from './windows';

/** A step of the user's own that the service has not confirmed yet. */
export interface OwnStep {
  readonly pageId: string;
  /**
   * Whoever sends the step, it keeps this number, which nobody else uses: guests change with each
   * connection, and the service may have taken the step from an earlier one.
   */
  readonly messageId: number;
  readonly order: number;
  step: pb.PageEvent;
  /** When it was sent on the present connection. */
  sentAt?: number | undefined;
  /** When the service was asked whether it has the step. */
  askedAt?: number | undefined;
  /** Since when its pictures have been on their way, whatever became of the first try. */
  uploadedSince?: number | undefined;
  /** When that was tried last. */
  triedAt?: number;
  /** Another window, in which it was done, sends it. */
  isElsewhere?: boolean;
}

/** The user's own steps on a board of the service, the oldest first, in memory and on the device. */
export class OwnSteps implements Iterable<OwnStep> {
  readonly #storage: PageStorage;
  readonly #boardId: string;
  readonly #windows: Windows;
  readonly #steps = new Map<number, OwnStep>();
  readonly #turns = new Turns();
  #lastOrder = 0;
  #isLoaded = false;

  private constructor(storage: PageStorage, boardId: string, windows: Windows) {
    this.#storage = storage;
    this.#boardId = boardId;
    this.#windows = windows;
  }

  static async load(storage: PageStorage, boardId: string, windows: Windows): Promise<OwnSteps> {
    const steps = new OwnSteps(storage, boardId, windows);
    await steps.takeOver();
    steps.#isLoaded = true;
    return steps;
  }

  /**
   * Reads what waits on the device. What was done in windows that are closed now is this one's to
   * send, and is given back; what others still send is only shown.
   */
  async takeOver(): Promise<readonly OwnStep[]> {
    const { own: window } = this.#windows;
    const taken: OwnStep[] = [];
    await this.#windows.inTurn(async (open) => {
      for (const { step, ...stored } of await this.#storage.unsent(this.#boardId)) {
        const isElsewhere = stored.window !== window && open.has(stored.window ?? '');
        const known = this.#steps.get(stored.messageId);
        // Those of this window that are no longer known have arrived just now.
        if (this.#isLoaded && (isElsewhere || stored.window === window)) continue;
        try {
          const own = known ?? { ...stored, step: pb.PageEvent.deserializeBinary(step) };
          own.isElsewhere = isElsewhere;
          this.#put(own);
          if (!isElsewhere) taken.push(own);
        } catch (error) {
          // One that is damaged must not keep the others back.
          note('canvas')(error);
        }
      }
      if (taken.length > 0) await this.keep(taken);
    });
    return taken;
  }

  [Symbol.iterator](): Iterator<OwnStep> {
    return this.#steps.values();
  }

  ofPage(pageId: string): OwnStep[] {
    return [...this].filter((own) => own.pageId === pageId);
  }

  /** The one that a step of the service's log is. */
  find(step: pb.PageEvent): OwnStep | undefined {
    return this.#steps.get(step.getMessageId());
  }

  /** The device keeps all of these or none. */
  add(pageId: string, steps: readonly pb.PageEvent[]): readonly OwnStep[] {
    const added = steps.map((step) => {
      const own = { pageId, step, messageId: step.getMessageId(), order: this.#lastOrder + 1 };
      this.#put(own);
      return own;
    });
    this.#turns.do(() => void this.keep(added));
    return added;
  }

  /** Stores them as they are now. */
  keep(steps: readonly OwnStep[]): Promise<unknown> {
    const kept = steps.filter((own) => this.#steps.get(own.messageId) === own);
    const stored = kept.map(({ step, pageId, messageId, order }) => {
      const place = { boardId: this.#boardId, pageId };
      const { own: window } = this.#windows;
      return { ...place, messageId, order, window, step: step.serializeBinary() };
    });
    return this.#storage.change(async ({ unsent }) => unsent.put(stored));
  }

  delete({ messageId }: OwnStep): void {
    this.#steps.delete(messageId);
    void this.#storage.change(async ({ unsent }) =>
      unsent.delete([{ boardId: this.#boardId, messageId }]),
    );
  }

  #put(own: OwnStep) {
    this.#steps.set(own.messageId, own);
    this.#lastOrder = Math.max(this.#lastOrder, own.order);
  }
}
