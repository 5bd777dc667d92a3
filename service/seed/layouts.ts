/*
 * Arranges words into page drawings, one function for each kind of page, and returns the Sketch so
 * that the caller can read its steps. Coordinates grow to the right and downwards; shapes and
 * notes are placed by their centre, texts by their left edge and vertical middle, sections by
 * their top left corner. The order of calls matters: later objects lie on top, and an arrow sticks
 * only to what was drawn before it.
 */
import * as pb from '#protocol';
import { Ink, NOTE_COLORS, pick, SECTION_COLORS, Sketch } from './sketch';

/** Columns of notes: a retrospective, a task board, a collection of ideas. */
export function columns(title: string, lists: Readonly<Record<string, readonly string[]>>): Sketch {
  const sketch = new Sketch().text(0, -60, title, 44);
  // The longest list sets the height of every section: three notes need two rows, so 90 + 2 * 200
  // = 490. Without lists the result is -Infinity, but then the loop draws no section that would
  // use it.
  const longest = Math.max(...Object.values(lists).map((notes) => notes.length));
  const height = 90 + Math.ceil(longest / 2) * 200;
  for (const [column, [name, notes]] of Object.entries(lists).entries()) {
    const left = column * 460;
    sketch.section(left, 0, 430, height, name, pick(SECTION_COLORS, column));
    for (const [index, note] of notes.entries()) {
      // Notes are 180 wide and go two to a row, centred 115 and 315 from the left of a section 430
      // wide, which leaves margins of 25 and a gap of 20.
      const [x, y] = [left + 115 + (index % 2) * 200, 165 + Math.floor(index / 2) * 200];
      sketch.note(x, y, note, pick(NOTE_COLORS, column));
    }
  }
  return sketch;
}

/** A word in the middle with what belongs to it around. */
export function mindMap(
  centre: string,
  branches: Readonly<Record<string, readonly string[]>>,
): Sketch {
  const sketch = new Sketch();
  const entries = Object.entries(branches);
  for (const [index, [name, leaves]] of entries.entries()) {
    // Branches start at the top and go clockwise: of four, the second has angle 0 and lands at
    // (520, 0).
    const angle = (index / entries.length) * 2 * Math.PI - Math.PI / 2;
    const [x, y] = [Math.cos(angle) * 520, Math.sin(angle) * 330];
    const color = pick([Ink.BLUE, Ink.GREEN, Ink.VIOLET, Ink.RED], index);
    // Drawn before its branch and the centre, so neither end sticks to them.
    sketch.arrow(x * 0.32, y * 0.32, x * 0.78, y * 0.78, color);
    sketch.shape([x, y, 230, 76], name, { line: color });
    // The margin of 1 keeps a branch straight above or below on the right side, even if rounding
    // leaves x a hair under zero.
    const side = x < -1 ? -1 : 1;
    for (const [row, leaf] of leaves.entries()) {
      const top = y + (row - (leaves.length - 1) / 2) * 44;
      // The text needs its left edge, so on the left side its width is estimated at 13 per letter:
      // 'Later' starts 140 + 65 before x.
      const left = side > 0 ? x + 140 : x - 140 - leaf.length * 13;
      sketch.text(left, top, leaf, 22);
    }
  }
  return sketch.shape([0, 0, 300, 130], centre, { kind: pb.Shape.Kind.ELLIPSE, fill: '#FFE297' });
}

/** Steps from left to right; a step that ends in a question mark is a decision. */
export function flow(title: string, steps: readonly string[]): Sketch {
  const sketch = new Sketch().text(-120, -190, title, 44);
  for (const [index, step] of steps.entries()) {
    const x = index * 330;
    const asks = step.endsWith('?');
    const look = asks
      ? { kind: pb.Shape.Kind.POLYGON4, fill: '#FFE297' }
      : { fill: pick(['#A6D2FF', '#AAF1C2', '#C5BFFF'], index) };
    sketch.shape([x, 0, asks ? 250 : 230, asks ? 190 : 110], step, look);
    // The ends lie at most 15 from the shapes on either side, within the 16 that Sketch allows, so
    // the arrow sticks to both. That is why it comes after the shape; wider spacing would cut the
    // tie.
    if (index > 0) sketch.arrow(x - 205, 0, x - 130, 0);
    if (asks) sketch.arrow(x, 95, x, 190, Ink.RED).note(x, 290, 'No: back to the team', '#FF9962');
  }
  return sketch;
}

/** Phases on a line, each with what is done in it. */
export function timeline(
  title: string,
  phases: Readonly<Record<string, readonly string[]>>,
): Sketch {
  const entries = Object.entries(phases);
  const sketch = new Sketch().text(0, -150, title, 44);
  for (const [index, [phase, tasks]] of entries.entries()) {
    const left = index * 380;
    const color = pick(['#1586F8', '#28A854', '#6458EC', '#E84838'], index);
    sketch.shape([left + 180, 0, 360, 70], phase, { line: color, fill: '#FFFFFF' });
    for (const [row, task] of tasks.entries()) {
      const start = left + 90 + row * 40;
      sketch.shape([start + 110, 110 + row * 80, 250, 60], task, {
        line: color,
        fill: pick(SECTION_COLORS, index),
      });
    }
  }
  return sketch;
}

/** Screens of an app, side by side, as boxes and lines. */
export function wireframes(title: string, screens: readonly string[]): Sketch {
  const sketch = new Sketch().text(0, -60, title, 44);
  for (const [index, name] of screens.entries()) {
    const left = index * 400;
    sketch.shape([left + 160, 300, 320, 560], '', { line: Ink.GREY });
    sketch.shape([left + 160, 70, 320, 70], name, { fill: '#C5BFFF', line: Ink.GREY });
    for (const row of [0, 1, 2]) {
      const top = 170 + row * 120;
      sketch.shape([left + 70, top, 90, 90], '', { fill: '#E8E8E8', line: Ink.GREY });
      sketch.pen(
        [
          [left + 135, top - 18],
          [left + 290, top - 18],
        ],
        Ink.GREY,
        8,
      );
      sketch.pen(
        [
          [left + 135, top + 14],
          [left + 240, top + 14],
        ],
        '#C3C6CA',
        8,
      );
    }
    sketch.shape([left + 160, 530, 240, 56], 'Continue', { fill: '#6FE498', line: Ink.GREY });
    // Screens are 80 apart and each end stops 10 from a frame, near enough to stick to it.
    if (index > 0) sketch.arrow(left - 70, 300, left - 10, 300);
  }
  return sketch;
}

/** Notes between two axes. */
export function quadrants(
  title: string,
  [across, up]: readonly [string, string],
  notes: readonly string[],
): Sketch {
  const sketch = new Sketch().text(-600, -480, title, 44);
  sketch.arrow(-600, 0, 620, 0).arrow(0, 420, 0, -420);
  sketch.text(420, 32, across, 24, Ink.GREY).text(18, -400, up, 24, Ink.GREY);
  for (const [index, note] of notes.entries()) {
    // The order of the notes decides where they go: top left, top right, bottom left, bottom
    // right, then once more top right and bottom left. A seventh note lands exactly on the first.
    const x = [-430, 240, -180, 470, 130, -300][index % 6] ?? 0;
    const y = [-230, -250, 210, 190, -110, 120][index % 6] ?? 0;
    sketch.note(x, y, note, pick(NOTE_COLORS, index), 140);
  }
  return sketch;
}

/** A title with lines below it, in large letters over a whole sheet of paper. */
export function poster(title: string, lines: readonly string[]): Sketch {
  const sketch = new Sketch().text(240, 520, title, 230, Ink.BLUE);
  for (const [index, line] of lines.entries()) sketch.text(240, 1100 + index * 420, line, 140);
  return sketch;
}

/** A title with lines below it, as one writes while others talk. */
export function notes(title: string, lines: readonly string[]): Sketch {
  const sketch = new Sketch().text(0, 0, title, 52);
  sketch.pen(
    [
      [0, 44],
      [180, 40],
      [400, 46],
    ],
    Ink.BLUE,
    6,
  );
  for (const [index, line] of lines.entries()) sketch.text(30, 110 + index * 56, `• ${line}`, 30);
  return sketch;
}
