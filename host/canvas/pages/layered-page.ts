import {
  draftOf,
  type Item,
  type PageChange,
  PageContent,
  PageLog,
  type PageState,
} from '#drawing';
import * as pb from '#protocol';
import { SettledPage } from './settled-page';

/** A step that is not in the page's log, or not yet. */
interface LooseStep {
  readonly name: string;
  readonly step: pb.PageEvent;
  /** What it adds is counted from here on. */
  first: number;
  /** The keys of all that it has to do with. */
  concerned: ReadonlySet<string>;
  /** It has to do with more than single things. */
  isBroad: boolean;
  /** Somebody else is still at it. */
  isPassing: boolean;
}

/**
 * From one loose step to the next: so many things can come into the log below them before they have to
 * be counted anew, which would paint them all again.
 */
const ROOM = 2 ** 20;
const LEAST_ROOM = 2 ** 10;

const NO_CHANGE: PageChange = { items: [], removed: [], layers: false, background: false };

/**
 * What a page shows: all that its log has made of it, and the loose steps on top. Those that have to do
 * with what has changed below them are done again.
 */
export class LayeredPage {
  /** Always the same object. */
  readonly content = new PageContent();
  #log = new PageLog();
  #loose: LooseStep[] = [];

  /** The log's. */
  get steps(): readonly pb.PageEvent[] {
    return this.#log.steps;
  }

  /**
   * The content without what others are still changing. One's own steps are reckoned from it: else
   * those changes would count twice, or come back when they have been given up.
   */
  get settled(): PageState {
    const passing = this.#loose.filter(({ isPassing }) => isPassing);
    if (passing.length === 0) return this.content;
    const isOwn = ({ isPassing }: LooseStep) => !isPassing;
    if (this.#hasBroad) {
      const page = new PageContent();
      page.restore(this.#log.content);
      for (const { step } of this.#loose.filter(isOwn)) page.apply(step);
      return page;
    }
    const keys = new Set(passing.flatMap(({ concerned }) => [...concerned]));
    const steps = this.#concernedBy(keys).filter(isOwn);
    const draft = draftOf(
      steps.map(({ step }) => step),
      this.#log.content,
    );
    const settled = [...keys].map((key): [string, Item | undefined] => {
      const content = draft.find(key);
      return [key, content && { key, content, heard: this.content.get(key)?.heard ?? 0 }];
    });
    return new SettledPage(this.content, new Map(settled));
  }

  load(
    log: Iterable<pb.PageEvent>,
    loose: readonly Pick<LooseStep, 'name' | 'step'>[] = [],
  ): PageChange {
    this.#log = new PageLog(log);
    this.#loose = loose.map(({ name, step }) => looseStep(name, step));
    this.#countAnew();
    return this.#build();
  }

  /** Puts a step at the end of the log. With it, the loose one of that name has come to its end. */
  accept(step: pb.PageEvent, name?: string): PageChange {
    const isNext = this.#loose[0]?.name === name;
    const ended = this.#take(name);
    const isKnown = ended?.step === step;
    const { concerned } = isKnown ? ended : draftOf([step], this.#log.content);
    const change = this.#log.add(step, ended?.first);
    // Nothing came between: the page already shows what the log has now.
    if (isNext && isKnown) return NO_CHANGE;
    const raised = this.#raise();
    if (!raised || change.layers || change.background || ended?.isBroad) return this.#build();
    return this.#build([
      ...keysOf(change),
      ...concerned,
      ...(ended?.concerned ?? []),
      ...raised.flatMap(({ concerned }) => [...concerned]),
    ]);
  }

  /** Makes the log as short as what came of it. */
  shorten(): PageChange {
    return this.#build(this.#log.shorten());
  }

  /** Does a step above all others. */
  lay(name: string, step: pb.PageEvent): PageChange {
    const loose = looseStep(name, step);
    loose.first = (this.#loose.at(-1)?.first ?? this.#log.content.lastHeard) + ROOM;
    this.#loose.push(loose);
    return this.#do(loose);
  }

  /** Does a step below those of the user, in place of the one that had its name. */
  slip(name: string, step: pb.PageEvent): PageChange {
    const place = this.#loose.findIndex((each) => each.name === name);
    const former = this.#loose[place];
    const loose = { ...looseStep(name, step, former?.first), isPassing: true };
    if (former) this.#loose[place] = loose;
    else this.#loose.unshift(loose);
    const { concerned, isBroad } = draftOf([step], this.content);
    Object.assign(loose, { concerned, isBroad });
    const isWhole = !this.#raise() || former?.isBroad;
    return this.#build(isWhole ? undefined : [...concerned, ...(former?.concerned ?? [])]);
  }

  lift(name: string): PageChange {
    const lifted = this.#take(name);
    if (!lifted) return NO_CHANGE;
    return this.#build(lifted.isBroad ? undefined : lifted.concerned);
  }

  #take(name: string | undefined): LooseStep | undefined {
    const place = this.#loose.findIndex((each) => each.name === name);
    return place < 0 ? undefined : this.#loose.splice(place, 1)[0];
  }

  #do(loose: LooseStep): PageChange {
    const draft = draftOf([loose.step], this.content);
    loose.concerned = draft.concerned;
    loose.isBroad = draft.isBroad;
    return this.content.take(draft, loose.first);
  }

  /** Brings these things in line with the log and the loose steps, or everything. */
  #build(keys?: Iterable<string>): PageChange {
    const touched = keys && !this.#hasBroad ? new Set(keys) : undefined;
    const redone = touched ? this.#concernedBy(touched) : this.#loose;
    const { layers, background, items } = this.content;
    const known = touched ? [...touched].flatMap((key) => this.content.get(key) ?? []) : items;
    const before = new Map(known.map((item) => [item.key, item]));
    const changes = [this.content.restore(this.#log.content, touched)];
    for (const loose of redone) changes.push(this.#do(loose));
    const isAsBefore = (key: string) => {
      const [was, is] = [before.get(key), this.content.get(key)];
      return was?.heard === is?.heard && pb.isSame(was?.content, is?.content);
    };
    const changed = [...new Set(changes.flatMap(keysOf))].filter((key) => !isAsBefore(key));
    return {
      items: changed.flatMap((key) => this.content.get(key) ?? []),
      removed: changed.filter((key) => !this.content.get(key)),
      layers: !pb.isSame(layers, this.content.layers),
      background: !pb.isSame(background, this.content.background),
    };
  }

  get #hasBroad(): boolean {
    return this.#loose.some(({ isBroad }) => isBroad);
  }

  /** The loose steps that have to do with these things; all that they have to do with is added. */
  #concernedBy(keys: Set<string>): readonly LooseStep[] {
    const found = new Set<LooseStep>();
    for (let count = -1; count !== found.size; ) {
      count = found.size;
      for (const loose of this.#loose) {
        if (found.has(loose) || !haveCommon(loose.concerned, keys)) continue;
        found.add(loose);
        for (const key of loose.concerned) keys.add(key);
      }
    }
    return this.#loose.filter((loose) => found.has(loose));
  }

  /** Keeps what loose steps add above all of the log. Gives back those that had to be raised; nothing if all had to. */
  #raise(): readonly LooseStep[] | undefined {
    const { lastHeard } = this.#log.content;
    const raised: LooseStep[] = [];
    let next = lastHeard + 2 * ROOM;
    for (const loose of this.#loose.toReversed()) {
      if (loose.first <= lastHeard) {
        loose.first = Math.floor((lastHeard + Math.min(next, lastHeard + 2 * ROOM)) / 2);
        raised.push(loose);
      }
      next = loose.first;
    }
    if (raised.length === 0 || next - lastHeard > LEAST_ROOM) return raised;
    this.#countAnew();
    return undefined;
  }

  #countAnew() {
    for (const [index, loose] of this.#loose.entries()) {
      loose.first = this.#log.content.lastHeard + (index + 1) * ROOM;
    }
  }
}

const looseStep = (name: string, step: pb.PageEvent, first = 0): LooseStep => ({
  name,
  step,
  first,
  concerned: new Set(),
  isBroad: false,
  isPassing: false,
});

const keysOf = ({ items, removed }: PageChange) => [...items.map(({ key }) => key), ...removed];

function haveCommon(a: ReadonlySet<string>, b: ReadonlySet<string>): boolean {
  const [few, many] = a.size < b.size ? [a, b] : [b, a];
  for (const key of few) if (many.has(key)) return true;
  return false;
}
