/*
 * Builds pages with extreme contents, as pairs of a name and a function that returns the steps
 * leading to such a page. The functions build their contents only when called, so importing them
 * costs little, and the helpers declared further down are ready by then. The steps for an ordinary
 * red square come last on each page, so whoever applies them has to get through the extreme ones
 * before the square can appear.
 */
import * as pb from '#protocol';
import { MOST_POINTS } from '../limits';
import { stepsFor } from '../page/steps-for';

const { Kind } = pb.Shape;

const object = (id: string) => new pb.Magnet().setMagnetId(id).setLayerId('0').setOrder(1);
const shape = (kind: pb.Shape.Kind, side: number) =>
  object('1').setShape(new pb.Shape().setKind(kind).setWidth(side).setHeight(side));
const text = (content: string) => new pb.Text().setContent(content).setFontSize(24);
/**
 * The note has a fixed size of 200 by 200, so its text has to be fitted into it, however long or
 * large it is.
 */
const note = (words: pb.Text) =>
  object('1').setPostIt(new pb.PostIt().setWidth(200).setHeight(200).setText(words));
const stroke = (points: number[]) =>
  new pb.DrawPath.Stroke().setId(1).setLayerId('0').setWidth(4).setPointsXYList(points);
/**
 * Plain objects inherit a `constructor`, so looking this name up in a table of grids can find
 * something that is no grid.
 */
const background = new pb.BackgroundMeta().setColor('#FFFFFF').setGrid('constructor');

/**
 * Cosine for x and sine for y, in turn. The radius grows to 899 and starts again from 0, so the
 * stroke stays near its origin however many points it has.
 */
const spiral = (length: number) =>
  Array.from(
    { length: 2 * length },
    (_, at) => (at % 2 ? Math.sin : Math.cos)(at / 20) * (at % 900),
  );

/**
 * Looks random but is the same in each run, with numbers from -1500 to 1499. The first points are
 * (-1500, 419) and (176, 771), so the stroke leaps to and fro across one small area.
 */
const zigzag = (length: number) =>
  Array.from({ length: 2 * length }, (_, at) => ((at * 7919 * (at % 991)) % 3000) - 1500);

/** What no hand makes, and what somebody who means harm can put on a page. */
const poisons: Readonly<Record<string, () => readonly pb.PageEvent[]>> = {
  'a long paragraph': () => adding(object('1').setText(text('many words '.repeat(10_000)))),
  'a long paragraph with a width': () =>
    adding(object('1').setText(text('many words '.repeat(10_000)).setWidth(300))),
  'one long word in a note': () => adding(note(text('x'.repeat(100_000)))),
  'a great many lines': () => adding(object('1').setText(text('a\n'.repeat(200_000)))),
  'a note in a huge font': () => adding(note(text('word '.repeat(2000)).setFontSize(1e30))),
  'a text in a huge font': () => adding(object('1').setText(text('word').setFontSize(1e30))),
  'a grid of an inherited name': () => [
    new pb.PageEvent().setSetBackground(
      new pb.PageEventSetBackground().setBackgroundMeta(background),
    ),
  ],
  'a huge ellipse': () => adding(shape(Kind.ELLIPSE, 1e12)),
  'a huge rounded shape': () => adding(shape(Kind.ROUNDEDRECTANGLE, 1e30)),
  'a shape enlarged beyond all numbers': () => adding(shape(Kind.BARREL, 1e30).setScale(1e300)),
  'a stroke that leads far away': () => adding(stroke([100, 100, 1e30, 1e30])),
  'a stroke without end': () => adding(stroke(spiral(100_000))),
  'a wide stroke that crosses itself everywhere': () =>
    adding(stroke(zigzag(MOST_POINTS)).setWidth(300).setColor('#00000080')),
  'an area with a title without end': () =>
    adding(
      object('1').setSection(
        new pb.Section().setWidth(200).setHeight(200).setTitle('x'.repeat(100_000)),
      ),
    ),
  'an object above all that will ever be drawn': () =>
    adding(shape(Kind.RECTANGLE, 100).setOrder(2 ** 63)),
  'a layer above all others for good': () => [addingLayer(5, 2 ** 62)],
  'a group that very many leave who were never in it': () => [
    ...adding(shape(Kind.RECTANGLE, 100).setMemberIdsList(ids(100_000, 10))),
    new pb.PageEvent().setUpdateGroup(
      new pb.PageEventUpdateGroup()
        .setMagnetId('1')
        .setRemovingMagnetIdsList(ids(100_000, 1_000_000)),
    ),
  ],
  'a great many layers': () => Array.from({ length: 3000 }, (_, at) => addingLayer(at + 5, at)),
};

/**
 * Consecutive numbers as strings: `ids(3, 10)` gives '10', '11' and '12'. The group above has the
 * members 10 to 100,009, while those told to leave begin at 1,000,000, so none of them is a
 * member.
 */
const ids = (count: number, first: number) =>
  Array.from({ length: count }, (_, at) => String(first + at));

function addingLayer(id: number, order: number): pb.PageEvent {
  const layer = new pb.CanvasLayer().setId(String(id)).setOrder(order).setIsVisible(true);
  return new pb.PageEvent().setAddLayer(new pb.PageEventAddLayer().setLayer(layer));
}

/**
 * A change with `to` but no `from` stands for content that is new on the page.
 */
const adding = (content: pb.Magnet | pb.DrawPath.Stroke) => stepsFor([{ to: content }]);

/** Where each of them has a red square that is to be seen. */
export const INNOCENT = { left: -400, top: -400, right: -200, bottom: -200 };

/**
 * Its centre and side must fit `INNOCENT`: -300 with 100 to either side gives -400 to -200. Its id
 * differs from the '1' of the other objects, so that it does not take the place of one of them.
 */
const innocent = object('9')
  .setOrder(9)
  .setPositionX(-300)
  .setPositionY(-300)
  .setShape(
    new pb.Shape().setKind(Kind.RECTANGLE).setFillColor('#FF0000').setWidth(200).setHeight(200),
  );

/**
 * The square is cloned for each call, so that pages built from these steps do not share one object
 * that can be changed.
 */
export const poisonedPages = Object.entries(poisons).map(
  ([name, steps]) => [name, () => [...steps(), ...adding(innocent.clone())]] as const,
);
