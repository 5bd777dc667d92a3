import * as pb from '#protocol';
import { note } from '../../log';
import type { PageStorage } from './page-storage';

/** A step of the user's own that the service has not confirmed yet. */
export interface OwnStep {
  readonly pageId: string;
  readonly messageId: number;
  readonly order: number;
  step: pb.PageEvent;
  /** The guests as which it was sent: the service may have it from any of them. */
  guestIds: readonly string[];
  /** When it was sent on the present connection. */
  sentAt?: number | undefined;
  /** The service was asked whether it has the step. */
  isAskedFor?: boolean;
  isUploading?: boolean;
}

/** The user's own steps on a board of the service, the oldest first, in memory and on the device. */
export class OwnSteps implements Iterable<OwnStep> {
  readonly #storage: PageStorage;
  readonly #boardId: string;
  readonly #steps = new Map<number, OwnStep>();
  #lastOrder = 0;

  private constructor(storage: PageStorage, boardId: string) {
    this.#storage = storage;
    this.#boardId = boardId;
  }

  static async load(storage: PageStorage, boardId: string): Promise<OwnSteps> {
    const steps = new OwnSteps(storage, boardId);
    for (const { step, ...stored } of await storage.unsent(boardId)) {
      try {
        steps.#put({ ...stored, step: pb.PageEvent.deserializeBinary(step) });
      } catch (error) {
        // One that is damaged must not keep the others back.
        note('canvas')(error);
      }
    }
    return steps;
  }

  [Symbol.iterator](): Iterator<OwnStep> {
    return this.#steps.values();
  }

  ofPage(pageId: string): OwnStep[] {
    return [...this].filter((own) => own.pageId === pageId);
  }

  find(guestId: string, messageId: number): OwnStep | undefined {
    const own = this.#steps.get(messageId);
    return own?.guestIds.includes(guestId) ? own : undefined;
  }

  add(given: Pick<OwnStep, 'pageId' | 'step' | 'guestIds'>): OwnStep {
    const messageId = given.step.getMessageId();
    const own = { ...given, messageId, order: this.#lastOrder + 1 };
    this.#put(own);
    void this.keep([own]);
    return own;
  }

  /** Stores them as they are now. */
  keep(steps: readonly OwnStep[]): Promise<unknown> {
    const kept = steps.filter((own) => this.#steps.get(own.messageId) === own);
    const stored = kept.map(({ step, pageId, messageId, order, guestIds }) => {
      const place = { boardId: this.#boardId, pageId };
      return { ...place, messageId, order, guestIds, step: step.serializeBinary() };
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
