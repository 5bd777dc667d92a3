import { type PageChange, PageContent, PageLog } from '#drawing';
import type * as pb from '#protocol';

/** A step that is not in the page's log, or not yet. */
interface LooseStep {
  readonly name: string;
  readonly step: pb.PageEvent;
  /** What it has changed. */
  keys: readonly string[];
}

const NO_CHANGE: PageChange = { items: [], removed: [], layers: false, background: false };

const keysOf = ({ items, removed }: PageChange) => [...items.map(({ key }) => key), ...removed];

/**
 * What a page shows: all that its log has made of it, and the loose steps on top. They are done
 * again whenever the log goes on below them.
 */
export class LayeredPage {
  /** Always the same object. */
  readonly content = new PageContent();
  #log = new PageLog();
  #loose: LooseStep[] = [];

  load(log: Iterable<pb.PageEvent>, loose: readonly Omit<LooseStep, 'keys'>[] = []): PageChange {
    this.#log = new PageLog(log);
    this.#loose = loose.map((each) => ({ ...each, keys: [] }));
    return this.#build();
  }

  /** Puts a step at the end of the log. With it, the loose one of that name has come to its end. */
  accept(step: pb.PageEvent, name?: string): PageChange {
    const isNext = this.#loose[0]?.name === name;
    const ended = this.#take(name);
    const change = this.#log.add(step);
    // Nothing came between: the page already shows what the log has now.
    if (isNext && ended?.step === step) return NO_CHANGE;
    return this.#build([...keysOf(change), ...(ended?.keys ?? [])]);
  }

  /** Does a step above all others. */
  lay(name: string, step: pb.PageEvent): PageChange {
    const change = this.content.apply(step);
    this.#loose.push({ name, step, keys: keysOf(change) });
    return change;
  }

  /** Does a step below the other loose ones, in place of the one that had its name. */
  slip(name: string, step: pb.PageEvent): PageChange {
    const former = this.#take(name);
    this.#loose.unshift({ name, step, keys: [] });
    return this.#build(former?.keys ?? []);
  }

  lift(name: string): PageChange {
    const lifted = this.#take(name);
    return lifted ? this.#build(lifted.keys) : NO_CHANGE;
  }

  #take(name: string | undefined): LooseStep | undefined {
    const place = this.#loose.findIndex((each) => each.name === name);
    return place < 0 ? undefined : this.#loose.splice(place, 1)[0];
  }

  /** Brings these things in line with the log and the loose steps, or everything. */
  #build(keys?: readonly string[]): PageChange {
    const touched = keys && [...keys, ...this.#loose.flatMap((each) => each.keys)];
    const changes = [this.content.restore(this.#log.content, touched)];
    for (const loose of this.#loose) {
      const change = this.content.apply(loose.step);
      loose.keys = keysOf(change);
      changes.push(change);
    }
    return changes.length === 1 ? (changes[0] ?? NO_CHANGE) : this.#sum(changes);
  }

  #sum(changes: readonly PageChange[]): PageChange {
    const keys = [...new Set(changes.flatMap(keysOf))];
    return {
      items: keys.flatMap((key) => this.content.get(key) ?? []),
      removed: keys.filter((key) => !this.content.get(key)),
      layers: changes.some(({ layers }) => layers),
      background: changes.some(({ background }) => background),
    };
  }
}
