/*
 * Reduces a drawing to flat marks, namely areas, lines and pieces of text, so that whoever paints
 * a page needs to know nothing of magnets and strokes. Each item yields its marks in painting
 * order, an area before the text on it, and the items keep their order from lowest to highest.
 * Outlines and text are laid out around the object's centre before scaling, and place() then
 * turns, scales and moves every point onto the page. Text is never measured: its width is
 * estimated from the number of letters.
 */
import * as pb from '#protocol';
import { connectorEnds, type Drawing, type Point, place, pointsOf, sizeOf } from './drawing';

/** The few kinds of ink from which every picture of a page is made. */
export type Mark =
  | {
      readonly kind: 'area';
      readonly corners: readonly Point[];
      readonly fill: string;
      readonly line: string;
      readonly lineWidth: number;
    }
  | {
      readonly kind: 'line';
      readonly points: readonly Point[];
      readonly color: string;
      readonly width: number;
    }
  | {
      readonly kind: 'text';
      /** Where the line of text begins, on its base line. */
      readonly at: Point;
      readonly size: number;
      readonly color: string;
      readonly text: string;
    };

const NO_LINE = { line: '', lineWidth: 0 };
const INK = '#222222';
/** An average letter's width, as a part of the text's size. */
const LETTER_WIDTH = 0.54;
const LINE_HEIGHT = 1.25;

export const marksOf = (drawing: Drawing): readonly Mark[] =>
  drawing.flatMap((item) => (item instanceof pb.Magnet ? marksOfMagnet(item) : markOfStroke(item)));

const markOfStroke = (stroke: pb.DrawPath.Stroke): Mark => ({
  kind: 'line',
  points: pointsOf(stroke),
  color: stroke.getColor(),
  width: stroke.getWidth(),
});

function marksOfMagnet(magnet: pb.Magnet): readonly Mark[] {
  const size = sizeOf(magnet);
  // Outlines are given in parts of the size, so they are stretched first and placed afterwards.
  // For an object of 200 by 100, the corner [-0.5, -0.5] becomes [-100, -50] from the centre. The
  // line's width is not scaled.
  const area = (outline: readonly Point[], fill: string, line = NO_LINE): Mark => ({
    kind: 'area',
    corners: outline.map(([x, y]) => place(magnet, [x * size[0], y * size[1]])),
    fill,
    ...line,
  });

  const note = magnet.getPostIt();
  if (note)
    return [
      area(RECTANGLE, note.getBackgroundColor()),
      ...textMarks(magnet, note.getText(), size[0]),
    ];

  const shape = magnet.getShape();
  if (shape) {
    const line = { line: shape.getStrokeColor(), lineWidth: shape.getStrokeWidth() };
    // A kind without an outline of its own is drawn as a rectangle.
    const outline = OUTLINES[shape.getKind()] ?? RECTANGLE;
    return [
      area(outline, shape.getFillColor(), line),
      ...textMarks(magnet, shape.getText(), size[0]),
    ];
  }

  const section = magnet.getSection();
  if (section) {
    const title = new pb.Text().setContent(section.getTitle()).setFontSize(28).setColor(INK);
    // The title begins 16 below the upper edge: with a height of 400 the top is 16 - 200 = -184
    // from the centre.
    return [
      area(RECTANGLE, section.getFillColor(), { line: '#8884', lineWidth: 2 }),
      ...textMarks(magnet, title, size[0], 16 - size[1] / 2),
    ];
  }

  const connector = magnet.getConnector();
  if (connector) {
    const points = connectorEnds(magnet, connector);
    const line = { color: connector.getColor(), width: connector.getWidth() };
    const arrow = connector.getEnd()?.getHasArrow()
      ? [{ kind: 'line' as const, points: arrowHead(points), ...line }]
      : [];
    return [{ kind: 'line', points, ...line }, ...arrow];
  }

  const image = magnet.getImage();
  // A plain grey area stands in the image's place; the mark holds nothing of the picture itself.
  if (image) return [area(RECTANGLE, '#D9DCE3')];
  return textMarks(magnet, magnet.getText(), size[0]);
}

/** Outlines in parts of the width and height, from the centre. */
const RECTANGLE: readonly Point[] = [
  [-0.5, -0.5],
  [0.5, -0.5],
  [0.5, 0.5],
  [-0.5, 0.5],
];

/**
 * A polygon of 48 corners, one every 7.5 degrees, stands for the curve.
 */
const ELLIPSE: readonly Point[] = Array.from({ length: 48 }, (_, index) => {
  const angle = (index / 48) * 2 * Math.PI;
  return [Math.cos(angle) / 2, Math.sin(angle) / 2];
});

/**
 * Tips at radius 0.5 and notches at 0.2 take turns every 36 degrees. The quarter turn taken off
 * puts the first tip at [0, -0.5], which is the top because y grows downwards.
 */
const STAR: readonly Point[] = Array.from({ length: 10 }, (_, index) => {
  const angle = (index / 10) * 2 * Math.PI - Math.PI / 2;
  const radius = index % 2 === 0 ? 0.5 : 0.2;
  return [Math.cos(angle) * radius, Math.sin(angle) * radius];
});

const { Kind } = pb.Shape;
const OUTLINES: Readonly<Record<number, readonly Point[]>> = {
  [Kind.ELLIPSE]: ELLIPSE,
  [Kind.STAR]: STAR,
  [Kind.POLYGON3]: [
    [0, -0.5],
    [0.5, 0.5],
    [-0.5, 0.5],
  ],
  [Kind.POLYGON4]: [
    [0, -0.5],
    [0.5, 0],
    [0, 0.5],
    [-0.5, 0],
  ],
  [Kind.RIGHTTRIANGLE]: [
    [-0.5, -0.5],
    [0.5, 0.5],
    [-0.5, 0.5],
  ],
  [Kind.PARALLELOGRAM]: [
    [-0.3, -0.5],
    [0.5, -0.5],
    [0.3, 0.5],
    [-0.5, 0.5],
  ],
  [Kind.TRAPEZOID]: [
    [-0.3, -0.5],
    [0.3, -0.5],
    [0.5, 0.5],
    [-0.5, 0.5],
  ],
};

/**
 * Two strokes of length 18 run back from the tip, 0.5 radians to either side. From [0, 0] to [100,
 * 0] the head goes from about [84.2, -8.6] over [100, 0] to [84.2, 8.6].
 */
function arrowHead([from, to]: readonly Point[]): readonly Point[] {
  if (!from || !to) return [];
  const angle = Math.atan2(to[1] - from[1], to[0] - from[0]);
  const side = (turn: number): Point => [
    to[0] - 18 * Math.cos(angle + turn),
    to[1] - 18 * Math.sin(angle + turn),
  ];
  return [side(0.5), to, side(-0.5)];
}

/** Breaks a text into lines of the given width; without a top they stand around the centre. */
function textMarks(
  magnet: pb.Magnet,
  text: pb.Text | undefined,
  width: number,
  top?: number,
): Mark[] {
  if (!text || text.getContent() === '') return [];
  const size = text.getFontSize() || 24;
  const letter = size * LETTER_WIDTH;
  // Notes and shapes keep a margin; a text of its own has none.
  const margin = magnet.getText() ? 0 : size / 2;
  // A note 200 wide with size 24 has letters of 12.96 and margins of 12, so 176 / 12.96 gives 13
  // letters a line. Scale plays no part yet, as width and size are both unscaled.
  const letters = Math.floor((width - 2 * margin) / letter);
  const lines = text
    .getContent()
    .split('\n')
    .flatMap((line) => breakLine(line, letters));
  const isCentred = text.getAlign() === pb.Text.Align.CENTER;
  // Three lines of size 24 are 90 high and start at -45. The first base line lies 0.8 of a line
  // height lower, at -21.
  const first = top ?? -(lines.length * size * LINE_HEIGHT) / 2;
  return lines.map((line, index) => ({
    kind: 'text',
    at: place(magnet, [
      isCentred ? -(line.length * letter) / 2 : margin - width / 2,
      first + (index + 0.8) * size * LINE_HEIGHT,
    ]),
    size: size * (magnet.getScale() || 1),
    color: text.getColor() || INK,
    text: line,
  }));
}

/**
 * Breaks only at spaces, so a word longer than the line stays whole. With 10 letters, "one three
 * five" becomes "one three" and "five". When letters is zero or less nothing is broken, and an
 * empty text still gives one empty line, which keeps blank lines in place.
 */
function breakLine(text: string, letters: number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(' ')) {
    if (line !== '' && letters > 0 && line.length + 1 + word.length > letters) {
      lines.push(line);
      line = word;
    } else {
      line = line === '' ? word : `${line} ${word}`;
    }
  }
  return [...lines, line];
}
