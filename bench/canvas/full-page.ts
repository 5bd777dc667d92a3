/*
 * Builds a crowded page as a list of page events, the same in each run because its numbers come
 * from a fixed seed. Objects come first and strokes after them, both laid out in a grid. They draw
 * on one shared generator, so a change in how many numbers one takes alters what follows it.
 */
import * as pb from '#protocol';

const OBJECTS = 300;
const COLUMNS = 100;
/**
 * With 100 columns, 5000 strokes fill 50 rows, an area of 4800 by 3000.
 */
const [COLUMN, ROW] = [48, 60];
const COLORS = ['#1F2329', '#3370FF', '#F54A45', '#34C724', '#8176FF'];

/** The same numbers in every run, spread between 0 and 1. */
function dice(): () => number {
  let state = 7;
  return () => {
    // The product stays below 2^53 and is therefore exact, and the state never becomes 0, since
    // the modulus is prime. From 7 it goes to 337897, which yields about 0.00016.
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

/** Handwriting all over the page, with a marked word here and there, and objects between it. */
export function fullPage(strokeCount = 5000): pb.PageEvent[] {
  const random = dice();
  const magnets = Array.from({ length: OBJECTS }, (_, index) => addMagnet(index, random));
  const strokes = Array.from({ length: strokeCount }, (_, index) => {
    const at = [(index % COLUMNS) * COLUMN, Math.floor(index / COLUMNS) * ROW] as const;
    return addStroke(scribble(index + 1, at, random));
  });
  return [...magnets, ...strokes];
}

export const addStroke = (stroke: pb.DrawPath.Stroke) =>
  new pb.PageEvent().setAddDrawPath(
    new pb.PageEventAddDrawPath().setDrawPath(new pb.DrawPath().setStrokesList([stroke])),
  );

export function scribble(
  id: number,
  [left, top]: readonly [number, number],
  random: () => number,
  width = COLUMN - 4,
): pb.DrawPath.Stroke {
  const isMarker = id % 12 === 0;
  const [loops, height, phase] = [1 + random() * 3, 10 + random() * 14, random() * 6];
  const points = Array.from({ length: 60 }, (_, step) => {
    const turn = phase + (step / 60) * loops * 2 * Math.PI;
    // The height stays below 24, so a stroke lies between top and top + 48, within its row of 60.
    return [left + (step * width) / 60 + Math.cos(turn) * 6, top + 24 + Math.sin(turn) * height];
  });
  // The orders follow those of the objects, which are 1 to 300, so stroke 1 gets 301.
  return new pb.DrawPath.Stroke()
    .setId(id)
    .setLayerId('0')
    .setOrder(OBJECTS + id)
    .setBrush(isMarker ? pb.DrawPath.Brush.MARKER : pb.DrawPath.Brush.PEN)
    .setColor(isMarker ? '#FFC60A66' : (COLORS[id % COLORS.length] ?? ''))
    .setWidth(isMarker ? 18 : 2 + Math.floor(random() * 3))
    .setPointsXYList(points.flat());
}

function addMagnet(index: number, random: () => number): pb.PageEvent {
  // Twenty to a row: index 23 lies at x 120 + 3 × 240 = 840 and y 120 + 200 = 320.
  const magnet = new pb.Magnet()
    .setMagnetId(String(1 + index))
    .setLayerId('0')
    .setOrder(index + 1)
    .setPositionX(120 + (index % 20) * 240)
    .setPositionY(120 + Math.floor(index / 20) * 200)
    .setRotation(index % 7 === 0 ? random() * 30 - 15 : 0)
    .setScale(1);
  const color = ['#FFF9B1', '#D5F692', '#A6CCF5', '#FFC2E0'][index % 4] ?? '';
  const text = new pb.Text()
    .setContent('Bring the boats in before the wind turns, and tell the harbour')
    .setFontSize(16)
    .setAlign(pb.Text.Align.CENTER);
  const kind = index % 5;
  if (kind === 0) {
    magnet.setPostIt(
      new pb.PostIt().setText(text).setBackgroundColor(color).setWidth(160).setHeight(160),
    );
  } else if (kind === 1) {
    // The index ends in 1 or 6 here, so the kind is 2 or 7.
    const shape = new pb.Shape().setKind(1 + (index % 10)).setFillColor(color);
    magnet.setShape(shape.setStrokeColor('#3370FF').setStrokeWidth(3).setWidth(180).setHeight(120));
  } else if (kind === 2) {
    magnet.setText(text.clone().setWidth(200).setAlign(pb.Text.Align.START));
  } else if (kind === 3) {
    // The start is at (-90, -30) without an arrow, the end at (90, 30) with one.
    const end = (x: number) =>
      new pb.Connector.End().setOffset(new pb.Point().setX(x).setY(x / 3)).setHasArrow(x > 0);
    magnet.setConnector(
      new pb.Connector().setStart(end(-90)).setEnd(end(90)).setColor('#1F2329').setWidth(3),
    );
  } else {
    magnet.setSection(
      new pb.Section().setTitle('Harbour').setWidth(220).setHeight(150).setFillColor('#8176FF14'),
    );
  }
  return new pb.PageEvent().setAddMagnet(new pb.PageEventAddMagnet().setMagnet(magnet));
}
