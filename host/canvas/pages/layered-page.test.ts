/*
 * Holds LayeredPage to what its log and loose steps should come to. Two short tests fix the order
 * of the layers and how little a change reports. The third drives a page through random calls
 * beside a plain model, `log` and `loose`, from which a fresh page is loaded after each round for
 * comparison.
 */
import { expect, test } from 'vitest';
import { type Item, type PageChange, PageLog, type PageState, stepsFor } from '#drawing';
import { look } from '#drawing/testing/look';
import { Random } from '#drawing/testing/random';
import { randomSteps } from '#drawing/testing/random-steps';
import * as pb from '#protocol';
import { LayeredPage } from './layered-page';

const place = (positionX: number) =>
  new pb.PageEvent().setTransformMagnet(
    new pb.PageEventTransformMagnet().setMagnetId('7').setMask(1).setPositionX(positionX),
  );

test('what somebody is just doing lies above what counts, and below what oneself has done', () => {
  const magnet = new pb.Magnet().setMagnetId('7');
  const page = new LayeredPage();
  page.load([new pb.PageEvent().setAddMagnet(new pb.PageEventAddMagnet().setMagnet(magnet))]);
  const position = () => {
    const [item] = page.content.items;
    return item?.content instanceof pb.Magnet && item.content.getPositionX();
  };
  const own = place(1);
  page.lay('own', own);
  page.slip('guest', place(2));
  expect(position()).toBe(1);
  page.accept(own, 'own');
  // The own step is now in the log, so the guest's is done again on top of it.
  expect(position()).toBe(2);
  page.accept(place(3));
  expect(position()).toBe(2);
  page.slip('guest', place(4));
  expect(position()).toBe(4);
  page.lift('guest');
  expect(position()).toBe(3);
});

const drawing = (id: number) =>
  stepsFor([{ to: new pb.DrawPath.Stroke().setId(id).setPointsXYList([id, id]) }])[0] ??
  new pb.PageEvent();

test('however much waits to be sent, what others do changes only what it is about', () => {
  const page = new LayeredPage();
  for (let id = 1; id <= 3000; id += 1) page.lay(`own ${id}`, drawing(id));
  page.slip('guest', drawing(9001));
  for (let id = 5001; id < 5100; id += 1) {
    // The loose steps keep their counts, because `ROOM` leaves space below them. Counting them
    // anew would change `heard` and list all their strokes here.
    expect(page.accept(drawing(id)).items.map(({ key }) => key)).toEqual([`stroke ${id}`]);
  }
  // The 99 accepted strokes take places 0 to 98, the guest's comes at 99, and the user's own
  // follow.
  expect(page.content.items.map(({ key }) => key).slice(98, 102)).toEqual([
    ...['stroke 5099', 'stroke 9001', 'stroke 1', 'stroke 2'],
  ]);
});

const contentsOf = ({ items }: PageState) =>
  new Map(items.map(({ key, content }) => [key, content.toObject()]));

test.each(Array.from({ length: 30 }, (_, seed) => seed + 1))(
  'a page looks as if all its steps had just been done, and tells each change (%i)',
  (seed) => {
    const random = new Random(seed);
    const page = new LayeredPage();
    const log: pb.PageEvent[] = [];
    const loose: { name: string; step: pb.PageEvent }[] = [];
    const told = new Map<string, Item>();
    const hear = ({ items, removed }: PageChange) => {
      for (const key of removed) told.delete(key);
      for (const item of items) told.set(item.key, item);
    };
    const take = (name?: string) => {
      const at = loose.findIndex((each) => each.name === name);
      return at < 0 ? undefined : loose.splice(at, 1)[0];
    };
    for (let round = 0; round < 150; round += 1) {
      const [step = new pb.PageEvent()] = randomSteps(random, page.content);
      const guest = `guest ${random.below(3)}`;
      const chance = random.below(6);
      if (chance < 2) {
        loose.push({ name: `own ${round}`, step });
        hear(page.lay(`own ${round}`, step));
      } else if (chance === 2) {
        const former = loose.findIndex(({ name }) => name === guest);
        // As `slip` does: a known name is replaced where it stands, a new one goes to the bottom.
        // A `former` of -1 gives splice(0, 0, ...), one of 2 gives splice(2, 1, ...).
        loose.splice(Math.max(former, 0), former < 0 ? 0 : 1, { name: guest, step });
        hear(page.slip(guest, step));
      } else if (chance === 3) {
        const ended = take(random.one(loose)?.name);
        if (ended && random.happens(0.3)) hear(page.lift(ended.name));
        else if (ended) {
          // This is the same object that was laid or slipped, so `accept` knows it and reports no
          // change if it was the lowest loose step.
          log.push(ended.step);
          hear(page.accept(ended.step, ended.name));
        }
      } else {
        take(guest);
        log.push(step);
        hear(page.accept(step, guest));
      }
      if (random.happens(0.05)) {
        hear(page.shorten());
        // The model has to be shortened too, in place, since later rounds go on from it.
        const shortened = new PageLog(log);
        shortened.shorten();
        log.splice(0, log.length, ...shortened.steps);
      }
      const fresh = new LayeredPage();
      fresh.load(log, loose);
      expect(look(page.content)).toEqual(look(fresh.content));
      // `told` was built from the reported changes alone, so one that the page left out shows up
      // here.
      expect(told).toEqual(new Map(page.content.items.map((item) => [item.key, item])));

      const isPassing = ({ name }: (typeof loose)[number]) => name.startsWith('guest');
      // `load` marks no step as passing, so the guests' steps are left out by name to get what
      // `settled` should hold.
      fresh.load(
        log,
        loose.filter((each) => !isPassing(each)),
      );
      expect(contentsOf(page.settled)).toEqual(contentsOf(fresh.content));
    }
  },
);
