import { expect, test } from 'vitest';
import { endsOf } from '#drawing';
import * as pb from '#protocol';
import { deskWith, touch, use } from '../testing/desk';
import { PageAlone } from '../testing/page-alone';
import { Eraser } from './eraser';
import { Line } from './line';
import { Note } from './note';
import { Pen } from './pen';
import { ShapeTool } from './shape';

const contents = (page: PageAlone) => page.content.items.map((item) => item.content);

test('a swift eraser takes what lies between two places, and gives it all back at once', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  for (const x of [100, 200, 300]) use(new Pen(desk), [x, 0], [x, 50], [x, 100]);
  use(new Eraser(desk), [50, 50], [250, 50], [350, 50]);
  expect(contents(page)).toEqual([]);
  page.edited.history.undo();
  expect(contents(page)).toHaveLength(3);
});

test('shapes and lines stand between the places where they were drawn, in any direction', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  use(new ShapeTool(desk, pb.Shape.Kind.ELLIPSE), [300, 200], [250, 150], [100, 100]);
  use(new Line(desk), [400, 300], [500, 100]);
  const [shape, line] = contents(page);
  if (!(shape instanceof pb.Magnet && line instanceof pb.Magnet)) throw new Error('None is there.');
  expect([shape.getPositionX(), shape.getPositionY()]).toEqual([200, 150]);
  expect([shape.getShape()?.getWidth(), shape.getShape()?.getHeight()]).toEqual([200, 100]);
  const connector = line.getConnector() ?? new pb.Connector();
  expect(endsOf(line, connector)).toEqual([
    [400, 300],
    [500, 100],
  ]);
  expect([connector.getStart()?.getHasArrow(), connector.getEnd()?.getHasArrow()]).toEqual([
    false,
    true,
  ]);
});

test('what is drawn or put on a board that ends stays on it', () => {
  const page = new PageAlone();
  const desk = deskWith(page, { left: 0, top: 0, right: 500, bottom: Number.POSITIVE_INFINITY });
  use(new Pen(desk), [450, 10], [550, 20], [450, 30]);
  new Note(desk).tap(touch(490, 300));
  const [stroke, note] = contents(page);
  expect(stroke instanceof pb.DrawPath.Stroke && stroke.getPointsXYList()).toEqual([
    ...[450, 10, 500, 20, 450, 30],
  ]);
  expect(note instanceof pb.Magnet && note.getPositionX()).toBe(400);
});
