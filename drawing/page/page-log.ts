import * as pb from '#protocol';
import { type PageChange, PageContent } from './page-content';

/** As many may be on their way when somebody loses the connection. */
const MOST_NAMES = 1000;

/** All steps that were done on a page, in the order that counts for everybody. */
export class PageLog {
  #steps: pb.PageEvent[];
  #content: PageContent | undefined;

  constructor(steps: Iterable<pb.PageEvent> = []) {
    this.#steps = [...steps];
  }

  get steps(): readonly pb.PageEvent[] {
    return this.#steps;
  }

  /** What came of them: always the same object, which follows the log. */
  get content(): PageContent {
    this.#content ??= replay(this.#steps);
    return this.#content;
  }

  /**
   * Makes the log as short as what came of it. Of its last steps the names stay, by which their
   * senders know that they have arrived; they can no longer be taken back by number. Gives back the
   * keys of what was deleted, which would take new places now if it came again.
   */
  shorten(): readonly string[] {
    const names = this.#steps
      .filter((step) => step.getMessageId() !== 0)
      .slice(-MOST_NAMES)
      .map((step) =>
        new pb.PageEvent().setGuestId(step.getGuestId()).setMessageId(step.getMessageId()),
      );
    const steps = [...this.content.toSteps(), ...names];
    this.#steps = steps.map((step) => step.setCompacted(true));
    return this.content.forgetDeleted();
  }

  /** What the step adds is counted from `first` on, or from wherever the log has come to. */
  add(step: pb.PageEvent, first = 0): PageChange {
    const { content } = this;
    this.#steps.push(step);
    if (step.hasUndo() || step.hasRedo()) {
      return content.restore(replay(this.#steps, content.emptied()));
    }
    return content.apply(step, Math.max(first, content.lastHeard + 1));
  }
}

/** Every guest counts its own steps. */
const nameOf = (step: pb.PageEvent, messageId: number) => `${step.getGuestId()} ${messageId}`;

/** What the steps make of a page that were not taken back, or were done again. */
function replay(steps: readonly pb.PageEvent[], content = new PageContent()): PageContent {
  const undone = new Set<string>();
  for (const step of steps) {
    const undo = step.getUndo();
    const redo = step.getRedo();
    if (undo) undone.add(nameOf(step, undo.getMessageId()));
    if (redo) undone.delete(nameOf(step, redo.getMessageId()));
  }
  for (const step of steps) {
    const staysUndone =
      undone.has(nameOf(step, step.getMessageId())) && !step.getUpdateMagnet()?.getSkipUndoRedo();
    if (staysUndone) content.pass(step);
    else content.apply(step);
  }
  return content;
}
