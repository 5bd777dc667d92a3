import * as pb from '#protocol';
import type { Item } from '../page/item';
import { fitInto, LINE_HEIGHT, layOut, type Measure, type TextLayout } from '../text/text';
import { groundOf, inkFor } from './color';
import { connectorLines } from './connectors';
import { extentOf } from './extent';
import { type Point, place, type Rect, scaleOf, sizeOf } from './geometry';
import { innerLineOf, outlineOf } from './outlines';
import { shownPoints } from './shown-points';
import { textFrameOf } from './text-frame';

/**
 * The few kinds of ink from which every picture of a page is made. All places and sizes are those
 * of the page, angles are in degrees clockwise, and an empty colour leaves something out.
 */
export type Mark =
  | {
      /** Drawn by hand: to be smoothed. */
      readonly kind: 'stroke';
      /** x and y of each point in turn. */
      readonly points: readonly number[] | Float32Array;
      /** None, or 0 to 1 for each point. */
      readonly pressures: readonly number[];
      readonly color: string;
      readonly width: number;
    }
  | {
      readonly kind: 'line';
      readonly points: readonly Point[];
      readonly color: string;
      readonly width: number;
    }
  | {
      readonly kind: 'area';
      readonly corners: readonly Point[];
      readonly fill: string;
      readonly line: string;
      readonly lineWidth: number;
    }
  | {
      readonly kind: 'image';
      readonly uri: string;
      readonly centre: Point;
      readonly width: number;
      readonly height: number;
      readonly angle: number;
    }
  | {
      /** One line. */
      readonly kind: 'text';
      readonly text: string;
      /** Where it begins, has its middle or ends, on its base line. */
      readonly at: Point;
      readonly align: 'left' | 'center' | 'right';
      readonly angle: number;
      readonly size: number;
      readonly color: string;
      /** Empty for the canvas's own font. */
      readonly family: string;
    };

const WHITE = '#FFFFFF';
/** For lines within a shape that has no outline. */
const SHADE = '#00000033';
const NO_LINE = { line: '', lineWidth: 0 };
const ALIGNS = ['left', 'center', 'right'] as const;
const TITLE_SIZE = 28;
const MARGIN = 14;
/** Of the text's size, from the upper edge of a line down to its base line. */
const ASCENT = 0.96;

/**
 * Texts break where the measure tells; without one, about where they would in the usual font. Those
 * without a colour of their own can be read on a page of the colour `ground`.
 */
export function marksOf({ content }: Item, measure?: Measure, ground = WHITE): readonly Mark[] {
  const { bounds, isOutsized } = extentOf(content);
  if (isOutsized) return crossedFrame(bounds);
  return content instanceof pb.Magnet
    ? marksOfMagnet(content, inkFor(groundOf(content, ground)), measure)
    : marksOfStroke(content);
}

function crossedFrame({ left, top, right, bottom }: Rect): readonly Mark[] {
  const [from, to] = [
    [left, top],
    [right, bottom],
  ] as const;
  const corners: readonly Point[] = [from, [right, top], to, [left, bottom]];
  const look = { color: '#8889', width: 4 };
  return [
    { kind: 'area', corners, fill: '#8883', line: look.color, lineWidth: look.width },
    { kind: 'line', points: [from, to], ...look },
    {
      kind: 'line',
      points: [
        [right, top],
        [left, bottom],
      ],
      ...look,
    },
  ];
}

/**
 * In points. A line that crosses itself again and again takes long to paint at once, but ink through
 * which something shines gets darker where two lines meet.
 */
const LONGEST_LINE = { opaque: 500, other: 4000 };
/** So many points stand in both lines, which meet without a bend. */
const OVERLAP = 3;

function marksOfStroke(stroke: pb.DrawPath.Stroke): readonly Mark[] {
  const [points, pressures] = [stroke.getPointsXYList(), stroke.getPressuresList()];
  const [color, width] = [stroke.getColor(), stroke.getWidth()];
  const count = shownPoints(points);
  const longest = /^#.{6}$/.test(color) ? LONGEST_LINE.opaque : LONGEST_LINE.other;
  const isWhole = count <= longest && 2 * count >= points.length - 1;
  if (isWhole) return [{ kind: 'stroke', points, pressures, color, width }];
  return Array.from({ length: Math.ceil(count / longest) }, (_, index) => {
    const start = Math.max(index * longest - OVERLAP, 0);
    const end = Math.min((index + 1) * longest, count);
    return {
      kind: 'stroke',
      points: points.slice(2 * start, 2 * end),
      pressures: pressures.slice(start, end),
      color,
      width,
    };
  });
}

function marksOfMagnet(magnet: pb.Magnet, ink: string, measure?: Measure): readonly Mark[] {
  const size = sizeOf(magnet);
  const scale = scaleOf(magnet);
  const onPage = (points: readonly Point[]) => points.map((point) => place(magnet, point));
  const area = (outline: readonly Point[], fill: string, line = NO_LINE): Mark => ({
    kind: 'area',
    corners: onPage(outline),
    fill,
    line: line.line,
    lineWidth: line.lineWidth * scale,
  });
  const frame = outlineOf(pb.Shape.Kind.RECTANGLE, size);

  const note = magnet.getPostIt();
  if (note) {
    return [
      area(frame, note.getBackgroundColor()),
      ...framedText(magnet, note.getText(), ink, measure),
    ];
  }

  const shape = magnet.getShape();
  if (shape) {
    const line = { line: shape.getStrokeColor(), lineWidth: shape.getStrokeWidth() };
    const inner = onPage(innerLineOf(shape.getKind(), size));
    return [
      area(outlineOf(shape.getKind(), size), shape.getFillColor(), line),
      ...(inner.length > 0
        ? [
            {
              kind: 'line',
              points: inner,
              color: line.line || SHADE,
              width: (line.lineWidth || 2) * scale,
            } as const,
          ]
        : []),
      ...framedText(magnet, shape.getText(), ink, measure),
    ];
  }

  const section = magnet.getSection();
  if (section) {
    const title = new pb.Text().setContent(section.getTitle()).setFontSize(TITLE_SIZE);
    const [left, top] = [MARGIN - size[0] / 2, MARGIN - size[1] / 2];
    const layout = layOut(title, size[0] - 2 * MARGIN, measure);
    return [
      area(frame, section.getFillColor(), { line: '#8884', lineWidth: 2 }),
      ...textMarks(magnet, title, ink, layout, [left, top]),
    ];
  }

  const connector = magnet.getConnector();
  if (connector) {
    const look = { color: connector.getColor() || ink, width: connector.getWidth() * scale };
    return connectorLines(magnet, connector).map((points) => ({ kind: 'line', points, ...look }));
  }

  const image = magnet.getImage();
  if (image) {
    return [
      {
        kind: 'image',
        uri: image.getUri(),
        centre: place(magnet, [0, 0]),
        width: size[0] * scale,
        height: size[1] * scale,
        angle: magnet.getRotation(),
      },
    ];
  }

  const text = magnet.getText();
  if (!text) return [];
  const layout = layOut(text, text.getWidth(), measure);
  return textMarks(magnet, text, ink, layout, [-size[0] / 2, -size[1] / 2]);
}

/** The text of a note or shape stands in the middle of the room that it has there. */
function framedText(
  magnet: pb.Magnet,
  text: pb.Text | undefined,
  ink: string,
  measure?: Measure,
): Mark[] {
  if (!text || text.getContent() === '') return [];
  const { left, top, right, bottom } = textFrameOf(magnet);
  const layout = fitInto(text, { width: right - left, height: bottom - top }, measure);
  return textMarks(magnet, text, ink, layout, [left, (top + bottom - layout.height) / 2]);
}

function textMarks(
  magnet: pb.Magnet,
  text: pb.Text,
  ink: string,
  { lines, size, width }: TextLayout,
  [left, top]: Point,
): Mark[] {
  const align = ALIGNS[text.getAlign()] ?? 'left';
  const x = left + { left: 0, center: width / 2, right: width }[align];
  return lines.map((line, index) => ({
    kind: 'text',
    text: line,
    at: place(magnet, [x, top + (index * LINE_HEIGHT + ASCENT) * size]),
    align,
    angle: magnet.getRotation(),
    size: size * scaleOf(magnet),
    color: text.getColor() || ink,
    family: text.getFontFamily(),
  }));
}
