/*
 * Runs the tools against a page and checks what is on it afterwards, what is selected and what was
 * streamed to others. A whole gesture goes through use, with the places it passes; where something
 * has to happen in the middle of one, the tests call begin, move and end themselves. Changes by
 * somebody else are put in between through changeBySomebody.
 */
import { expect, test } from 'vitest';
import { endsOf, MOST_POINTS, type Point } from '#drawing';
import * as pb from '#protocol';
import { updateLayer } from '../editing/layers';
import { grabSelection } from '../selection/grab';
import { deskWith, touch, use } from '../testing/desk';
import { PageAlone } from '../testing/page-alone';
import { chooseTool } from './choose-tool';
import { Eraser } from './ink/eraser';
import { Laser } from './ink/laser';
import type { Lasers } from './ink/laser-traces';
import { Pen } from './ink/pen';
import { Line } from './objects/line';
import { ShapeTool } from './objects/shape';
import { Select } from './select';
import { Note } from './taps/note';

/**
 * Several tests take these apart by position, relying on things standing in the order in which
 * they were made.
 */
const contents = (page: PageAlone) => page.content.items.map((item) => item.content);

test('a swift eraser takes what lies between two places, and gives it all back at once', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  for (const x of [100, 200, 300]) use(new Pen(desk), [x, 0], [x, 50], [x, 100]);
  // None of these places lies on a stroke. The way from 50 to 250 crosses those at 100 and 200,
  // and the way to 350 crosses the last, so the eraser has to test the ways between.
  use(new Eraser(desk), [50, 50], [250, 50], [350, 50]);
  expect(contents(page)).toEqual([]);
  page.edited.history.undo();
  expect(contents(page)).toHaveLength(3);
});

test('shapes and lines stand between the places where they were drawn, in any direction', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  // Drawn towards the upper left, so both differences are negative: the size must still come out
  // as 200 by 100, around [200, 150].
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
  // This is what SINGLE gives; DOUBLE would put a head at the start as well.
  expect([connector.getStart()?.getHasArrow(), connector.getEnd()?.getHasArrow()]).toEqual([
    false,
    true,
  ]);
});

test('what is pasted with a pen in the hand can be moved until something is drawn beside it', () => {
  const page = new PageAlone();
  const desk = { ...deskWith(page), texts: Object.create(null) };
  // The tool is chosen anew for each gesture from its first touch, so what is selected at that
  // moment decides between moving and drawing.
  const draw = (from: Point, ...others: Point[]) =>
    use(chooseTool(desk, touch(...from)), from, ...others);
  draw([0, 0], [50, 0]);
  desk.selection.choose(page.content.items.map(({ key }) => key));
  // Begins on the selected stroke and moves it down by 100, so there is still one.
  draw([25, 0], [25, 40], [25, 100]);
  expect(contents(page)).toHaveLength(1);
  draw([200, 100], [250, 100]);
  // Begins on the moved stroke too, but drawing beside it has ended that selection, so this makes
  // a third stroke.
  draw([25, 100], [25, 200]);
  expect(contents(page)).toHaveLength(3);
});

test('a tap beside the shape just drawn ends its selection, and the next one puts down another', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  const shape = () => new ShapeTool(desk, pb.Shape.Kind.RECTANGLE);
  use(shape(), [0, 0], [100, 100]);
  // A single place is a tap. The first shape is still selected, so this clears the selection and
  // adds nothing.
  use(shape(), [500, 500]);
  expect([desk.selection.keys.length, contents(page).length]).toEqual([0, 1]);
  // With nothing selected the same tap puts down a shape of the usual size and selects it.
  use(shape(), [500, 500]);
  expect([desk.selection.keys.length, contents(page).length]).toEqual([1, 2]);
  // A line has no usual size: the tap ends the selection, and the count stays at 2.
  use(new Line(desk), [900, 900]);
  expect([desk.selection.keys.length, contents(page).length]).toEqual([0, 2]);
});

test('what is drawn or put on a board that ends stays on it', () => {
  const page = new PageAlone();
  const desk = deskWith(page, { left: 0, top: 0, right: 500, bottom: Number.POSITIVE_INFINITY });
  use(new Pen(desk), [450, 10], [550, 20], [450, 30]);
  new Note(desk).tap(touch(490, 300));
  const [stroke, note] = contents(page);
  // Just the place beyond the right side is changed, from 550 to 500; its height stays.
  expect(stroke instanceof pb.DrawPath.Stroke && stroke.getPointsXYList()).toEqual([
    ...[450, 10, 500, 20, 450, 30],
  ]);
  // The note is 200 wide and reaches 100 to each side, so its centre can come no nearer to the
  // side at 500 than 400.
  expect(note instanceof pb.Magnet && note.getPositionX()).toBe(400);
});

test('a line that was drawn to an object follows it, and both go back in one step', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  use(new ShapeTool(desk, pb.Shape.Kind.RECTANGLE), [300, 0], [400, 100]);
  // The left side of the rectangle is at 300. Letting go at 295 is near enough for the end to be
  // drawn onto it, which is why it is found at 300 below.
  use(new Line(desk), [0, 50], [150, 50], [295, 50]);
  const ends = () => {
    const line = contents(page).find(
      (content) => content instanceof pb.Magnet && content.hasConnector(),
    );
    const connector = line instanceof pb.Magnet && line.getConnector();
    return connector && line instanceof pb.Magnet && endsOf(line, connector);
  };
  // Moves the rectangle by [20, 100]. The held end goes along from [300, 50] to [320, 150], while
  // the free one stays.
  use(new Select(desk), [350, 50], [360, 90], [370, 150]);
  expect(ends()).toEqual([
    [0, 50],
    [320, 150],
  ]);
  // One undo has to bring back both the rectangle and the line.
  page.edited.history.undo();
  expect(ends()).toEqual([
    [0, 50],
    [300, 50],
  ]);
});

test('a section takes along what lies on it, and nothing else', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  const section = new pb.Section().setWidth(400).setHeight(400);
  const magnet = new pb.Magnet().setMagnetId('1').setPositionX(200).setPositionY(200);
  page.changeBySomebody([{ to: magnet.setSection(section) }]);
  use(new Pen(desk), [10, 10], [50, 10]);
  // Begins on the section, which ends at 400, but runs out to 450, so it does not count as lying
  // on it.
  use(new Pen(desk), [390, 10], [450, 10]);
  // Select does not take a touch on a section, so it has to be selected by a tap before it can be
  // grabbed.
  new Select(desk).tap(touch(200, 200));
  use(grabSelection(desk, touch(200, 200)), [200, 200], [200, 250], [200, 300]);
  const heights = contents(page).map((content) =>
    content instanceof pb.Magnet ? content.getPositionY() : content.getPointsXYList()[1],
  );
  // The section and the first stroke went down by 100, from 200 and 10; the second stroke stayed
  // at 10.
  expect(heights).toEqual([300, 110, 10]);
});

test('what is moved near to a line with another object comes to stand in it', () => {
  const page = new PageAlone();
  const desk = { ...deskWith(page), hasGuides: true };
  use(new ShapeTool(desk, pb.Shape.Kind.ELLIPSE), [100, 100], [150, 150], [200, 200]);
  use(new ShapeTool(desk, pb.Shape.Kind.ELLIPSE), [400, 400], [450, 450], [460, 460]);
  // The hand would bring the centre to 133 and so the top to 103, as the shape is 60 high. The
  // other shape's top is at 100, so it is drawn there and the centre comes to 130.
  use(new Select(desk), [430, 430], [440, 300], [440, 133]);
  const places = contents(page).map((each) => each instanceof pb.Magnet && each.getPositionY());
  expect(places).toEqual([150, 130]);
});

test('a hand that never stops draws several strokes, which are taken back as one', () => {
  const page = new PageAlone();
  const pen = new Pen(deskWith(page));
  pen.begin(touch(0, 0));
  // 250 moves of 100 places each, far more than a single stroke may hold.
  for (let at = 1; at < 25_000; at += 100) {
    pen.move(Array.from({ length: 100 }, (_, index) => touch(at + index, at % 7)));
  }
  pen.end();
  const strokes = contents(page) as pb.DrawPath.Stroke[];
  expect(strokes.length).toBeGreaterThan(1);
  const points = strokes.map((stroke) => stroke.getPointsXYList());
  // The list holds x and y in turn, two numbers for each point.
  expect(Math.max(...points.map(({ length }) => length))).toBeLessThan(2 * MOST_POINTS);
  // The next stroke begins with the last point of the one before, or there would be a gap in the
  // ink.
  expect(points[1]?.slice(0, 2)).toEqual(points[0]?.slice(-2));
  page.edited.history.undo();
  expect(contents(page)).toEqual([]);
});

test('a laser that never rests goes on shining for others, as one line after the other', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  const lit = new Map<string, number>();
  // Keeps the latest number of points under each key, so the size of the map tells how many lines
  // there were.
  const shine: Lasers['shine'] = (key, light) => {
    lit.set(key, light.getPointsXYList().length / 2);
  };
  const laser = new Laser({ ...desk, lasers: { shine, release() {} } as unknown as Lasers });
  laser.begin(touch(0, 0));
  for (let at = 1; at < 25_000; at += 100) {
    laser.move(Array.from({ length: 100 }, (_, index) => touch(at + index, at % 7)));
  }
  laser.end();
  expect(lit.size).toBeGreaterThan(1);
  expect(Math.max(...lit.values())).toBeLessThan(MOST_POINTS);
  // Every line must be ended for the others, not just the last one.
  expect(page.streamed.filter((state) => state === pb.StreamUpdate.State.END)).toHaveLength(
    lit.size,
  );
});

test('what somebody else does to a thing stays when one lets go of it', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  use(new Pen(desk), [0, 0], [100, 0]);
  const [drawn] = contents(page) as pb.DrawPath.Stroke[];
  const tool = new Select(desk);
  tool.begin(touch(50, 0));
  tool.move([touch(50, 40)]);
  // Falls between move and end. Letting go must apply the movement to the red stroke; putting back
  // a copy from the beginning would lose the colour.
  page.changeBySomebody([{ from: drawn, to: drawn?.clone().setColor('#ff0000') }]);
  tool.end();
  const [moved] = contents(page) as pb.DrawPath.Stroke[];
  expect([moved?.getColor(), moved?.getPointsXYList()]).toEqual(['#ff0000', [0, 40, 100, 40]]);
});

test('others no longer see a thing elsewhere when it has been put back where it was', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  const { CANCEL, END } = pb.StreamUpdate.State;
  use(new ShapeTool(desk, pb.Shape.Kind.ELLIPSE), [100, 100], [150, 150], [200, 200]);
  // Ends where it began, so there is no change to put on the page and the others are told to drop
  // what they saw.
  use(new Select(desk), [150, 150], [180, 180], [150, 150]);
  expect(page.streamed.at(-1)).toBe(CANCEL);
  use(new Select(desk), [150, 150], [180, 180]);
  expect(page.streamed.at(-1)).toBe(END);
  // Somebody else deletes it out of the hand.
  const tool = new Select(desk);
  tool.begin(touch(180, 180));
  tool.move([touch(250, 250)]);
  // A change with from and without to takes the thing away.
  page.changeBySomebody(contents(page).map((from) => ({ from })));
  tool.cancel();
  expect(page.streamed.at(-1)).toBe(CANCEL);
});

test('the frame fits what is left of a selection when somebody else deletes from it in the hand', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  // Lets the selection hear of changes on the page, which the frame checked below depends on.
  page.subscribe({ changed: (change) => desk.selection.follow(change) });
  for (const x of [0, 500]) use(new Pen(desk), [x, 0], [x + 100, 0]);
  const strokes = contents(page) as pb.DrawPath.Stroke[];
  // The first round leaves one stroke, so the frame must be narrower than 200 instead of spanning
  // 600. The second leaves none: then there are no keys, and the frame must be undefined.
  for (const from of [strokes[1], strokes[0]]) {
    desk.selection.choose(page.content.items.map(({ key }) => key));
    const tool = grabSelection(desk, touch(50, 0));
    tool?.begin(touch(50, 0));
    tool?.move([touch(50, 40)]);
    page.changeBySomebody([{ from }]);
    tool?.end();
    const { frame, keys } = desk.selection;
    expect(frame && frame.width < 200).toBe(keys.length > 0 || undefined);
  }
});

test('the frame fits a thing that somebody else has enlarged in the hand', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  page.subscribe({ changed: (change) => desk.selection.follow(change) });
  use(new ShapeTool(desk, pb.Shape.Kind.ELLIPSE), [100, 100], [150, 150], [200, 200]);
  const [shape] = contents(page) as pb.Magnet[];
  const tool = new Select(desk);
  tool.begin(touch(150, 150));
  tool.move([touch(250, 250)]);
  page.changeBySomebody([{ from: shape, to: shape?.clone().setScale(3) }]);
  tool.end();
  // Both changes count: the hand moved the centre by 100 to 250, and scale 3 made the width of 100
  // into 300.
  expect(desk.selection.frame).toMatchObject({ centre: [250, 250], width: 300 });
});

test.each([
  ['locked', (layer: pb.CanvasLayer) => layer.setIsLocked(true)],
  ['hidden', (layer: pb.CanvasLayer) => layer.setIsVisible(false)],
])(
  'nothing stays selected on a layer that is %s, but what is in the hand still gets there',
  (_, close) => {
    const page = new PageAlone();
    const desk = deskWith(page);
    page.subscribe({ changed: (change) => desk.selection.follow(change) });
    use(new Pen(desk), [0, 0], [100, 0]);
    const { activeLayer } = page.edited;
    const tool = new Select(desk);
    tool.begin(touch(50, 0));
    tool.move([touch(50, 40)]);
    // Any change to the layer reaches the selection, but a new name must not end it.
    updateLayer(page.edited, activeLayer.clone().setName('Ideas'));
    expect(desk.selection.keys).toHaveLength(1);
    // The layer closes while the stroke is in the hand. The movement by 40 is still put on the
    // page, but nothing stays selected.
    updateLayer(page.edited, close(activeLayer.clone()));
    tool.end();
    const [moved] = contents(page) as pb.DrawPath.Stroke[];
    expect(moved?.getPointsXYList()).toEqual([0, 40, 100, 40]);
    expect([desk.selection.keys, desk.selection.frame]).toEqual([[], undefined]);
  },
);

test('ink is as wide as it was chosen, however large the page is seen', () => {
  const page = new PageAlone();
  const desk = deskWith(page);
  // 1.41 and 1.42 lie on either side of the square root of 2, where handySize goes from 1 to 0.5;
  // the width of ink must not jump there.
  for (const zoom of [0.2, 1.41, 1.42, 8]) {
    desk.viewport.jump({ x: 0, y: 0, zoom });
    use(new Pen(desk), [0, 0], [100, 0]);
    const drawn = contents(page).at(-1) as pb.DrawPath.Stroke;
    // Stored widths shrink as the zoom grows: 30 at zoom 0.2 and 0.75 at zoom 8 both look 6 wide.
    expect(drawn.getWidth() * zoom).toBeCloseTo(6);
  }
});
