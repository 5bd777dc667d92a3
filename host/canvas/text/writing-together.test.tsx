/*
 * Lets two writers, each with a page and a field of their own, work on one text, and checks that
 * both end with the same words and that none are lost. Whatever a writer does goes into one common
 * list, which each of them works through at their own pace, so a test makes somebody lag by not
 * delivering. Finished edits come back to their sender too, while unfinished ones are heard only
 * by the other. Words are compared after everything has been delivered, as the pages may differ
 * until then.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { editOf, stepsFor, stepsOf } from '#drawing';
import { Random } from '#drawing/testing/random';
import * as pb from '#protocol';
import { silentModule } from '../../testing';
import { EditedPage } from '../editing/edited-page';
import { PassingEdits, passingName } from '../pages/exchange/passing-edits';
import { Page } from '../pages/page';
import type { Painter } from '../painting/painter';
import { Viewport } from '../viewport/viewport';
import { wordsOn } from './object-text';
import { TextEntry } from './text-entry';

// Both fields are in one document, where focusing one would blur the other, and an entry closes on
// blur.
beforeEach(() => {
  // Nothing advances the clock here, so no timer puts words on the page between two steps of a
  // test.
  vi.useFakeTimers();
  // Each of them has a device of their own.
  vi.spyOn(HTMLElement.prototype, 'focus').mockImplementation(() => {});
  document.body.replaceChildren();
});

type Receive = (writer: Writer) => void;

/** Brings to all, in one order, what each of them does, whenever their turn comes. */
class Network {
  readonly writers: Writer[] = [];
  /**
   * Never shortened, because the `received` of each writer is an index into it.
   */
  readonly #sent: Receive[] = [];

  send(receive: Receive) {
    this.#sent.push(receive);
  }

  /** What comes next to somebody; says whether there was anything. */
  deliver(writer: Writer): boolean {
    const next = this.#sent[writer.received];
    if (!next) return false;
    writer.received += 1;
    next(writer);
    return true;
  }

  deliverAll() {
    // The condition does the work: it delivers until the list has nothing more for this writer.
    for (const writer of this.writers) while (this.deliver(writer));
  }
}

/** Somebody with the page open who writes on it. */
class Writer {
  received = 0;
  readonly entry: TextEntry;
  readonly #name: string;
  readonly #page: Page;
  readonly #passing: PassingEdits;
  #lastStep = 0;

  constructor(name: string, network: Network) {
    this.#name = name;
    this.#page = new Page('page', {
      boardId: 'board',
      needsPicture: false,
      // The step is laid on the writer's own page at once and accepted under the same name when
      // the network brings it back.
      edit: (page, step) => {
        this.#lastStep += 1;
        const own = `own ${this.#lastStep}`;
        page.update((layers) => layers.lay(own, step));
        // Turned into bytes once, so that the other writer reads a copy and the two pages share no
        // object.
        const edit = editOf('page', step).serializeBinary();
        network.send((writer) => {
          const [received] =
            writer === this ? [step] : stepsOf(pb.ComposerEvent.deserializeBinary(edit));
          if (received) writer.#accept(received, writer === this ? own : passingName(name));
        });
      },
      stream: (_, update) => {
        // Copied now, because it may be delivered much later, when the sender's object could have
        // changed.
        const sent = update.clone();
        // The sender takes a turn for this as well, without doing anything, so that the count
        // stays in step with the list.
        network.send((writer) => writer !== this && writer.#passing.hear(name, sent));
      },
      keepPicture: async () => {},
    });
    this.#passing = new PassingEdits(this.#page);
    const element = document.createElement('div');
    document.body.append(element);
    this.entry = new TextEntry({
      element,
      page: new EditedPage(this.#page, { historyChanged() {}, layerRefused() {} }),
      painter: silentModule<Painter>(),
      viewport: new Viewport(() => {}),
      bounds: () => undefined,
      changed: () => {},
    });
    this.#page.subscribe({ changed: () => this.entry.follow() });
    this.field = () => element.querySelector('textarea') as HTMLTextAreaElement;
    network.writers.push(this);
  }

  /**
   * Looks only within this writer's element, and anew each time, since every opening makes another
   * field.
   */
  readonly field: () => HTMLTextAreaElement;

  #accept(step: pb.PageEvent, name: string) {
    this.#page.update((layers) => layers.accept(step, name));
  }

  get name() {
    return this.#name;
  }

  /**
   * As this writer sees it, including what the other is still typing.
   */
  get object(): pb.Magnet | undefined {
    return this.#page.content.get('1')?.content as pb.Magnet | undefined;
  }

  get words(): string | undefined {
    return this.object && wordsOn(this.object);
  }

  put(magnet: pb.Magnet) {
    for (const step of stepsFor([{ to: magnet }])) this.#page.edit(step);
  }

  open() {
    if (this.object) this.entry.open(this.object);
  }

  select(start: number, end = start) {
    this.field().setSelectionRange(start, end);
  }

  /**
   * Replaces what is selected and leaves the caret behind it, so the next letter goes on from
   * there: with 'tea' selected, 's' replaces the word and 'o' follows it.
   */
  type(letters: string) {
    const field = this.field();
    field.setRangeText(letters, field.selectionStart, field.selectionEnd, 'end');
    field.dispatchEvent(new Event('input'));
  }
}

const text = (words: string) =>
  new pb.Magnet()
    .setMagnetId('1')
    .setLayerId('0')
    .setScale(1)
    .setText(new pb.Text().setContent(words).setFontSize(24));

/**
 * Without words the page stays empty and nobody has a field open. With them, the text must be
 * delivered before the second writer can open it.
 */
function meet(words?: string) {
  const network = new Network();
  const writers = [new Writer('Maya', network), new Writer('Ines', network)] as const;
  if (words !== undefined) {
    writers[0].put(text(words));
    network.deliverAll();
    for (const writer of writers) writer.open();
  }
  return { network, writers };
}

/** Letter by letter in turn, each of which is seen by the other at once. */
function typeInTurn({ network, writers }: ReturnType<typeof meet>, ...words: readonly string[]) {
  // Whoever has the shorter word pauses at the end: 'lk' and 'tea' are typed as l, t, k, e, a.
  for (let at = 0; at < Math.max(...words.map(({ length }) => length)); at += 1) {
    for (const [index, writer] of writers.entries()) {
      const letter = words[index]?.[at];
      if (letter) writer.type(letter);
      network.deliverAll();
    }
  }
}

/**
 * At once, both close before either hears what the other's closing has done; otherwise the second
 * closes knowing it.
 */
function leave({ network, writers }: ReturnType<typeof meet>, isAtOnce: boolean) {
  for (const { entry } of writers) {
    entry.close();
    if (!isAtOnce) network.deliverAll();
  }
  network.deliverAll();
  return writers.map((writer) => writer.words);
}

test.each([true, false])('two people replace the same word, and leave at once: %s', (isAtOnce) => {
  const meeting = meet('hot tea now');
  for (const writer of meeting.writers) writer.select(4, 7);
  typeInTurn(meeting, 'soup', 'stew');
  const [one, other] = leave(meeting, isAtOnce);
  expect(one).toBe(other);
  // Either order will do, but the letters of the two words must not mix.
  expect(['hot soupstew now', 'hot stewsoup now']).toContain(one);
});

test.each([true, false])('two people begin a line at the same spot (%s)', (isAtOnce) => {
  const meeting = meet('milkbread');
  for (const writer of meeting.writers) writer.select(4);
  typeInTurn(meeting, '\n', '\n');
  // The same sign typed twice at one spot is still two insertions, so neither may be taken for the
  // other.
  expect(leave(meeting, isAtOnce)).toEqual(Array(2).fill('milk\n\nbread'));
});

test.each([true, false])(
  'somebody writes into a text that another one has just begun (%s)',
  (isAtOnce) => {
    const meeting = meet();
    const [{ entry, ...maya }, ines] = meeting.writers;
    // Nothing is kept yet, so Ines can see 'mi' only as something that is still being typed.
    entry.open(text(''), { isNew: true });
    meeting.writers[0].type('mi');
    meeting.network.deliverAll();
    expect([maya, ines.words]).toEqual([maya, 'mi']);
    ines.open();
    ines.select(2);
    typeInTurn(meeting, 'lk', 'tea');
    const [one, other] = leave(meeting, isAtOnce);
    expect(one).toBe(other);
    expect(['milktea', 'teamilk']).toContain(one);
  },
);

test.each(Array.from({ length: 20 }, (_, seed) => seed + 1))(
  'whatever two people write at once, each word stays whole (%i)',
  (seed) => {
    // Every choice below comes from the seed, so a round that fails can be repeated.
    const random = new Random(seed);
    const meeting = meet('To do');
    const { network, writers } = meeting;
    const written: string[] = [];
    // The letters that each writer still has to type; a word is finished before that writer does
    // anything else.
    const waiting = writers.map((): string[] => []);
    for (let round = 0; round < 300; round += 1) {
      const index = random.below(2);
      const [writer, letters] = [writers[index], waiting[index]];
      if (!writer || !letters) continue;
      const chance = random.below(10);
      const next = letters.shift();
      if (next) writer.type(next);
      else if (chance < 2) {
        // The running number and the dot keep one word from being found inside another: with two
        // words written so far, the first writer may get 'a2yz.'.
        const word = `${'ab'[index]}${written.length}${'xyz'.slice(random.below(3))}.`;
        written.push(word);
        const isAtEnd = random.happens(0.5);
        letters.push(...(isAtEnd ? ` ${word}` : `${word} `));
        writer.select(isAtEnd ? writer.field().value.length : 0);
      } else if (chance < 3) writer.entry.keep();
      // Each gets a random number of deliveries, often none, so both go on typing with an outdated
      // page.
      for (const each of writers) while (random.happens(0.6) && network.deliver(each));
    }
    // Words that were begun are typed to their end, or they would be missed below.
    for (const [index, writer] of writers.entries())
      for (const letter of waiting[index] ?? []) writer.type(letter);
    const [one = '', other] = leave(meeting, random.happens(0.5));
    expect(one).toBe(other);
    expect(written.filter((word) => !one.includes(word))).toEqual([]);
    // Finding each word does not rule out doubled letters, but the length does: 'To do' with
    // 'a0z.' and 'b1yz.' must have 5 + 1 + 4 + 1 + 5 = 16.
    expect(one.length - ['To do', ...written].join(' ').length).toBe(0);
  },
);
