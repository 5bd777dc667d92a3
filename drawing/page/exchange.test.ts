/*
 * Lets random hands draw and checks that pages which came about in different ways look alike. A
 * `Drawer` lays its own steps on its page at once and queues them as bytes; `pass` moves them into
 * one common log and to all drawers, and `receive` takes them in later. The expected look comes
 * from a `PageLog` built afresh from the steps in order. The other tests compare a log before and
 * after shortening, and a page after undoing and redoing.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { LayeredPage } from '../../host/canvas/pages/layered-page';
import { look } from '../testing/look';
import { Random } from '../testing/random';
import { randomSteps } from '../testing/random-steps';
import { PageContent } from './page-content';
import { PageLog } from './page-log';
import { type Reverse, reverseOf } from './reverse';
import { editOf, stepsOf } from './wire';

/**
 * `seeds(3)` is [1, 2, 3]. The seed stands in the test's name, so a failing run can be repeated
 * alone.
 */
const seeds = (count: number) => Array.from({ length: count }, (_, seed) => seed + 1);

interface Sent {
  readonly guestId: string;
  readonly edit: Uint8Array;
}

/** Somebody who draws, and sees what the others draw once the network has brought it. */
class Drawer {
  readonly outgoing: Sent[] = [];
  /**
   * In the order of the common log, with the drawer's own steps among them.
   */
  readonly incoming: Sent[] = [];
  readonly #guestId: string;
  readonly #page = new LayeredPage();
  readonly #confirmed: pb.PageEvent[] = [];
  /**
   * Own steps come back in the order in which they were sent, so the first one here is the next to
   * be confirmed.
   */
  readonly #unconfirmed: pb.PageEvent[] = [];
  readonly #done: Reverse[] = [];
  /**
   * Each drawer counts from 1, so a number tells a step only together with its guest.
   */
  #lastMessage = 0;

  constructor(guestId: string) {
    this.#guestId = guestId;
  }

  get seen(): PageContent {
    return this.#page.content;
  }

  act(random: Random): void {
    const chance = random.next();
    // With nothing left to take back, a chance below 0.3 falls through to drawing something new.
    const reverse = chance < 0.3 ? this.#done.pop() : undefined;
    if (reverse) this.#send(reverse(this.seen));
    else if (chance > 0.95) this.#send([this.#undoByNumber(random)]);
    else {
      const steps = randomSteps(random, this.seen);
      // The reverse needs the page as it is before the steps, so it is made before they are sent.
      this.#done.push(reverseOf(steps, this.seen));
      this.#send(steps);
    }
  }

  /** Other canvases do this in place of sending the reverse. */
  #undoByNumber(random: Random): pb.PageEvent {
    // Undoing and redoing steps are counted as well, so the number may also belong to one of them.
    const number = 1 + random.below(this.#lastMessage);
    const step = new pb.PageEvent();
    return random.happens(0.7)
      ? step.setUndo(new pb.PageEventUndo().setMessageId(number))
      : step.setRedo(new pb.PageEventRedo().setMessageId(number));
  }

  #send(steps: readonly pb.PageEvent[]) {
    for (const step of steps) {
      this.#lastMessage += 1;
      // As bytes, so that each receiver reads a copy of its own: `received` writes the guest into
      // the step.
      const edit = editOf('page', step.setMessageId(this.#lastMessage)).serializeBinary();
      this.outgoing.push({ guestId: this.#guestId, edit });
      this.#unconfirmed.push(step);
      this.#page.lay(String(step.getMessageId()), step);
    }
  }

  receive(): void {
    const sent = this.incoming.shift();
    if (!sent) return;
    const isOwn = sent.guestId === this.#guestId;
    if (isOwn) this.#unconfirmed.shift();
    for (const step of received(sent)) {
      this.#confirmed.push(step);
      // The number is the key under which `#send` laid the own step, so that the confirmed one can
      // take its place.
      this.#page.accept(step, isOwn ? String(step.getMessageId()) : undefined);
    }
  }

  /** The service's order counts; what it does not have yet lies on top. */
  check(): void {
    // Undoing by number is expected to show only once it is confirmed, so it is left out while
    // under way.
    const onTop = this.#unconfirmed.filter((step) => !step.hasUndo() && !step.hasRedo());
    const { content } = new PageLog([...this.#confirmed, ...onTop]);
    expect(look(this.seen)).toEqual(look(content));
  }
}

const received = ({ guestId, edit }: Sent) =>
  stepsOf(pb.ComposerEvent.deserializeBinary(edit)).map((step) => step.setGuestId(guestId));

test.each(seeds(40))('all who draw on a page see the same in the end (%i)', (seed) => {
  const random = new Random(seed);
  const drawers = ['a', 'b', 'c'].map((guestId) => new Drawer(guestId));
  const log: pb.PageEvent[] = [];
  const pass = (sender: Drawer | undefined) => {
    const sent = sender?.outgoing.shift();
    if (!sent) return;
    log.push(...received(sent));
    // The log and all queues get it in the same moment, which gives everybody one order, however
    // late they read it.
    for (const drawer of drawers) drawer.incoming.push(sent);
  };
  for (let round = 0; round < 400; round += 1) {
    const drawer = random.one(drawers);
    // Two of four chances receive, as each passed step lands in three queues.
    const chance = random.below(4);
    if (chance === 0) drawer?.act(random);
    else if (chance === 1) pass(drawer);
    else drawer?.receive();
    if (round % 20 === 0) drawer?.check();
  }
  // All queues must be filled before they are emptied, or the last steps would reach nobody.
  for (const drawer of drawers) while (drawer.outgoing.length > 0) pass(drawer);
  for (const drawer of drawers) while (drawer.incoming.length > 0) drawer.receive();

  const late = look(new PageLog(log).content);
  for (const drawer of drawers) expect(look(drawer.seen)).toEqual(late);
});

test.each(seeds(20))('a shortened log makes the same page, and goes on like it (%i)', (seed) => {
  const random = new Random(seed);
  const log = new PageLog();
  const draw = () => {
    for (let round = 0; round < 40; round += 1) {
      for (const step of randomSteps(random, log.content)) log.add(step);
    }
  };
  draw();
  const before = look(log.content);
  log.shorten();
  expect(look(log.content)).toEqual(before);
  draw();
  // After shortening, the steps that remain and those drawn since must still make the whole page
  // from nothing.
  expect(look(new PageLog(log.steps).content)).toEqual(look(log.content));
});

test.each(seeds(40))(
  'undoing everything gives the page from before, and redoing the one after (%i)',
  (seed) => {
    const random = new Random(seed);
    const page = new PageContent();
    // `looks[at]` is the page before round `at`, so there is one look more than rounds.
    const looks = [look(page)];
    const undos: Reverse[] = [];
    const redos: Reverse[] = [];
    const apply = (steps: readonly pb.PageEvent[]) => {
      for (const step of steps) page.apply(step);
    };
    for (let round = 0; round < 40; round += 1) {
      const steps = randomSteps(random, page);
      undos.push(reverseOf(steps, page));
      apply(steps);
      looks.push(look(page));
    }
    for (let at = undos.length - 1; at >= 0; at -= 1) {
      const steps = undos[at]?.(page) ?? [];
      // Made before the undoing is applied, for the same reason as the reverse in the first loop.
      redos.push(reverseOf(steps, page));
      apply(steps);
      expect(look(page)).toEqual(looks[at]);
    }
    // The last round was undone first, so its redo is the first in the list; turned round, they
    // run from the first round on.
    for (const redo of redos.reverse()) apply(redo(page));
    expect(look(page)).toEqual(looks.at(-1));
  },
);
