/*
 * Collects notes, texts, shapes, sections, connectors and pen strokes in one list and turns that
 * list into page events on demand. Drawing methods return the sketch itself, so calls can be
 * chained. An item's number is its place in the list, counted from 1 and shared by magnets and
 * strokes; since items are only added, numbers stay unique and '0' is free to mean no object.
 * Arrows look back through the same list for what they touch.
 */
import { type Content, hits, layOut, type Point, stepsFor } from '#drawing';
import * as pb from '#protocol';

/**
 * Each colour has its own literal type here, so parameters that default to one are declared as
 * string to accept other colours too.
 */
export const Ink = {
  DARK: '#222222',
  GREY: '#7D8289',
  RED: '#E84838',
  BLUE: '#1586F8',
  VIOLET: '#6458EC',
  GREEN: '#28A854',
} as const;

export const NOTE_COLORS = ['#FFD260', '#69BDFF', '#6FE498', '#F8BDF5', '#FF9962', '#8E84FF'];
export const SECTION_COLORS = ['#EFF7FF', '#FDF0EF', '#F3F2FD', '#EEF8F1', '#FFFAED'];

/** How far from an object a line may end that belongs to it. */
const JOINT = 16;

/**
 * Wraps round: index 7 of six values gives the second. An empty list makes the remainder NaN,
 * finds nothing and throws.
 */
export const pick = <T>(values: readonly T[], index: number): T => {
  const value = values[index % values.length];
  if (value === undefined) throw new Error('there is nothing to pick from');
  return value;
};

/** Draws a page the way a user would: whatever comes later lies over what was there. */
export class Sketch {
  readonly #items: Content[] = [];

  get steps(): pb.PageEvent[] {
    return stepsFor(this.#items.map((to) => ({ to })));
  }

  note(x: number, y: number, text: string, color: string, size = 180): this {
    const content = this.#text(text, size > 150 ? 22 : 18).setAlign(pb.Text.Align.CENTER);
    const note = new pb.PostIt()
      .setText(content)
      .setBackgroundColor(color)
      .setWidth(size)
      .setHeight(size);
    return this.#add(x, y, (magnet) => magnet.setPostIt(note));
  }

  text(left: number, y: number, text: string, size = 28, color: string = Ink.DARK): this {
    if (text === '') return this;
    const content = this.#text(text, size).setColor(color);
    // Objects are placed by their centre, so half the measured width is added: a text 100 wide at
    // left 30 goes to 80.
    return this.#add(left + layOut(content, 0).width / 2, y, (magnet) => magnet.setText(content));
  }

  shape(
    [x, y, width, height]: readonly [number, number, number, number],
    text: string,
    {
      kind = pb.Shape.Kind.ROUNDEDRECTANGLE as pb.Shape.Kind,
      fill = '#FFFFFF',
      line = Ink.DARK as string,
    } = {},
  ): this {
    const shape = new pb.Shape()
      .setKind(kind)
      .setWidth(width)
      .setHeight(height)
      .setFillColor(fill)
      .setStrokeColor(line)
      .setStrokeWidth(3)
      .setText(this.#text(text, 22).setAlign(pb.Text.Align.CENTER));
    return this.#add(x, y, (magnet) => magnet.setShape(shape));
  }

  section(
    left: number,
    top: number,
    width: number,
    height: number,
    title: string,
    fill: string,
  ): this {
    const section = new pb.Section()
      .setTitle(title)
      .setWidth(width)
      .setHeight(height)
      .setFillColor(fill);
    return this.#add(left + width / 2, top + height / 2, (magnet) => magnet.setSection(section));
  }

  arrow(fromX: number, fromY: number, toX: number, toY: number, color: string = Ink.GREY): this {
    const [halfX, halfY] = [(toX - fromX) / 2, (toY - fromY) / 2];
    // Ends are stored relative to the connector's middle, but the object is looked up at the
    // absolute point. From 125 to 200 the middle is 162.5 and the offsets are -37.5 and 37.5.
    const end = (x: number, y: number) =>
      new pb.Connector.End()
        .setOffset(new pb.Point().setX(x).setY(y))
        .setMagnetId(this.#holderAt([fromX + halfX + x, fromY + halfY + y]));
    const connector = new pb.Connector()
      .setStart(end(-halfX, -halfY))
      .setEnd(end(halfX, halfY).setHasArrow(true))
      .setColor(color)
      .setWidth(3);
    return this.#add(fromX + halfX, fromY + halfY, (magnet) => magnet.setConnector(connector));
  }

  /** A line of the pen through the given points. */
  pen(
    points: readonly (readonly [x: number, y: number])[],
    color: string = Ink.RED,
    width = 5,
  ): this {
    // Strokes share the numbering of magnets but are not magnets, so no arrow sticks to them.
    const number = this.#items.length + 1;
    const stroke = new pb.DrawPath.Stroke()
      .setId(number)
      .setOrder(number)
      .setColor(color)
      .setWidth(width)
      .setPointsXYList(points.flat());
    this.#items.push(stroke);
    return this;
  }

  /** A ring drawn by hand: it does not close quite where it began. */
  ring(x: number, y: number, width: number, height: number, color: string = Ink.RED): this {
    const points = Array.from({ length: 42 }, (_, index): readonly [number, number] => {
      // A full turn takes 38 steps, and the 42 points go a little beyond it. By step 38 drift has
      // grown from 1 to about 1.09, so the end passes outside the beginning.
      const angle = (index / 38) * 2 * Math.PI - 2;
      const drift = 1 + 0.05 * Math.sin(index / 5) + index / 900;
      return [
        x + (Math.cos(angle) * width * drift) / 2,
        y + (Math.sin(angle) * height * drift) / 2,
      ];
    });
    return this.pen(points, color);
  }

  /** The object that the end of a line touches, and from then on sticks to. */
  #holderAt(point: Point): string {
    // The last match is the topmost one. Sections are passed over so that an arrow inside a column
    // does not stick to its background, and connectors so that arrows do not stick to each other.
    const holder = this.#items.findLast(
      (content) =>
        content instanceof pb.Magnet &&
        !content.hasSection() &&
        !content.hasConnector() &&
        hits({ key: '', content, heard: 0 }, point, JOINT),
    );
    return holder instanceof pb.Magnet ? holder.getMagnetId() : '0';
  }

  #text(content: string, size: number): pb.Text {
    return new pb.Text().setContent(content).setFontSize(size).setColor(Ink.DARK);
  }

  #add(x: number, y: number, fill: (magnet: pb.Magnet) => void): this {
    const number = this.#items.length + 1;
    const magnet = new pb.Magnet()
      .setMagnetId(String(number))
      .setOrder(number)
      .setPositionX(x)
      .setPositionY(y)
      .setScale(1);
    fill(magnet);
    this.#items.push(magnet);
    return this;
  }
}
