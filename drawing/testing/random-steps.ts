/*
 * Makes up one chance step on a page and returns it as page events. All chance comes from the
 * Random handed in, so the order of the draws is part of the result: one draw more or less changes
 * all that follow for the same seed. Changes to items go through stepsFor as pairs of before and
 * after, while wipes and layer steps build their event themselves. Items and layers are cloned
 * before they are changed.
 */
import * as pb from '#protocol';
import { type Content, isMagnet } from '../page/item';
import type { PageContent } from '../page/page-content';
import { stepsFor } from '../page/steps-for';
import type { Random } from './random';

const { Type } = pb.CanvasLayer;

/** What somebody may do next who sees this page. */
export function randomSteps(random: Random, page: PageContent): pb.PageEvent[] {
  const contents = [...page.items].map((item) => item.content);
  const some = random.some(contents).slice(0, 4);
  // Setters change a message in place: without the clone, both sides of a pair would be the same
  // object and show no difference.
  const changeSome = (change: (content: Content) => Content) =>
    stepsFor(some.map((from) => ({ from, to: change(from.clone()) })));
  const by = random.below(100);

  // Of 20 numbers, 8 add, 2 remove, 6 change items and 1 sets members. The last 3 go to wipes and
  // layers: 3 % and 12 % of all steps.
  const choice = random.below(20);
  if (choice < 8) return stepsFor([{ to: newStroke(random, page) }, { to: newNote(random, page) }]);
  if (choice < 10) return stepsFor(some.map((from) => ({ from })));
  if (choice < 12) return changeSome((content) => moved(content, by));
  if (choice < 14)
    return changeSome((content) => content.setOrder(by % 5).setLayerId(anyLayer(random, page)));
  if (choice < 16)
    return changeSome((content) =>
      isMagnet(content) ? edited(content, by) : content.setColor(`#${by}`),
    );
  if (choice < 17) {
    // Taken from the whole page, not from the few picked, so a magnet may even become its own
    // member.
    const members = contents.filter(isMagnet).map((magnet) => magnet.getMagnetId());
    return changeSome((content) =>
      isMagnet(content) ? content.setMemberIdsList(random.some(members)) : content,
    );
  }
  return [random.happens(0.2) ? wipe(random, page) : layerStep(random, page)];
}

const anyLayer = (random: Random, page: PageContent) => random.one(page.layers)?.getId() ?? '0';
/**
 * Never 0, and far below 2 ** 53, so it stays exact. As next() moves in parts of 2 ** 32, each id
 * is 1 more than a multiple of 256.
 */
const newId = (random: Random) => 1 + random.below(2 ** 40);

function newStroke(random: Random, page: PageContent): Content {
  // Drawn once, since the order has to be the next one on the same layer.
  const layerId = anyLayer(random, page);
  return new pb.DrawPath.Stroke()
    .setId(newId(random))
    .setLayerId(layerId)
    .setOrder(page.nextOrder(layerId))
    .setWidth(3)
    .setPointsXYList([1, 2, 3, 4].map(() => random.below(500)));
}

function newNote(random: Random, page: PageContent): Content {
  const layerId = anyLayer(random, page);
  return new pb.Magnet()
    .setMagnetId(String(newId(random)))
    .setLayerId(layerId)
    .setOrder(page.nextOrder(layerId))
    .setPositionX(random.below(500))
    .setPostIt(new pb.PostIt().setWidth(100).setText(new pb.Text().setContent('new')));
}

const moved = (content: Content, by: number): Content =>
  isMagnet(content)
    ? content.setPositionX(content.getPositionX() + by).setRotation(by)
    : content.setPointsXYList(content.getPointsXYList().map((number) => number + by));

function edited(magnet: pb.Magnet, by: number): Content {
  const note = magnet.getPostIt();
  if (by % 2 === 0) note?.setBackgroundColor(`#${by}`);
  else note?.getText()?.setContent(`text ${by}`);
  return magnet;
}

function wipe(random: Random, page: PageContent): pb.PageEvent {
  if (random.happens(0.5)) return new pb.PageEvent().setWipePage(new pb.PageEventWipePage());
  const wiped = new pb.PageEventWipeDrawPaths().setLayerId(anyLayer(random, page));
  return new pb.PageEvent().setWipeDrawPaths(wiped);
}

function layerStep(random: Random, page: PageContent): pb.PageEvent {
  const step = new pb.PageEvent();
  const layer = random.one(page.layers);
  const order = random.below(9);
  // Below four layers one is added, so a deletion here leaves at least three.
  if (!layer || page.layers.length < 4) {
    const added = new pb.CanvasLayer().setId(String(newId(random))).setType(Type.CONTENT);
    return step.setAddLayer(
      new pb.PageEventAddLayer().setLayer(added.setIsVisible(true).setOrder(order)),
    );
  }
  if (random.happens(0.5)) {
    return step.setDeleteLayer(new pb.PageEventDeleteLayer().setLayerId(layer.getId()));
  }
  const changed = layer.clone().setOrder(order).setIsVisible(random.happens(0.7));
  return step.setUpdateLayer(new pb.PageEventUpdateLayer().setLayer(changed));
}
