/*
 * Checks how texts break into lines, shrink into frames and stay quick to lay out when very long.
 * A made-up measure takes the place of a font, so that each expected line can be counted out by
 * hand; only the last test uses the estimated widths.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { LONGEST_TEXT, MOST_LINES } from '../limits';
import { estimateWidth } from './letter-widths';
import { fitInto, layOut } from './text';

/** Every letter is as wide as the text is high. */
const measure = (text: string, size: number) => [...text].length * size;
const text = (content: string) => new pb.Text().setContent(content).setFontSize(10);

test.each([
  ['words stay whole', 'one two three', 70, ['one two', 'three']],
  ["lines of one's own stay", 'one\n\n two', 70, ['one', '', ' two']],
  ['a word longer than the line', 'abcdefgh ij', 50, ['abcde', 'fgh', 'ij']],
  ['such a word begins a new line', 'see abcdefgh', 50, ['see', 'abcde', 'fgh']],
  [
    'joined words are parted at their joints',
    'day-to-day why?so',
    70,
    ['day-to-', 'day', 'why?so'],
  ],
  ['no number loses its minus', 'about -5 – 3', 70, ['about', '-5 – 3']],
  ['signs that need no spaces', '你好，世界。再见', 40, ['你好，世', '界。再见']],
  ['a mark never begins a line', '你好，世界', 20, ['你', '好，', '世界']],
  ['a width of 0', 'one two three', 0, ['one two three']],
])('%s', (_, content, width, lines) => {
  expect(layOut(text(content), width, measure).lines).toEqual(lines);
});

test('a text too long for its frame gets smaller until it fits', () => {
  const layout = fitInto(text('many words in a small frame'), { width: 60, height: 50 }, measure);
  expect(layout.size).toBeLessThan(10);
  expect(layout.height).toBeLessThanOrEqual(50);
  expect(fitInto(text('few'), { width: 60, height: 50 }, measure).size).toBe(10);
});

// "Decision" is 80 wide in a frame of 60, so the size becomes 10 × 60 / 80 × 0.99, about 7.4. The
// link is 150 wide, more than twice the frame, so it keeps its size and is broken after every six
// letters.
test.each([
  ['gets smaller for a word', 'Decision now', 7.4, ['Decision', 'now']],
  ['but not for a link', 'on www.example.com', 10, ['on', 'www.ex', 'ample.', 'com']],
  ['nor for words that fit', 'one two', 10, ['one', 'two']],
])('a text in a frame %s', (_, content, size, lines) => {
  const layout = fitInto(text(content), { width: 60, height: 90 }, measure);
  expect([Number(layout.size.toFixed(1)), layout.lines]).toEqual([size, lines]);
});

test.each([
  ['words', 'word '],
  ['one word', 'word'],
  ['signs that need no spaces', '世界，'],
  ['lines', 'a\n'],
  ['spaces', '  '],
])('long texts of %s are laid out in time that grows with their length', (_, part) => {
  const long = text(part.repeat(LONGEST_TEXT));
  let read = 0;
  // Counts the letters measured instead of the time taken, which gives the same result on a slow
  // machine.
  const count = (line: string, size: number) => {
    read += line.length;
    return measure(line, size);
  };
  // Twelve layouts share the limit below, about eight readings of the text for each. From 1e30
  // down to the smallest size there are over 600 steps of shrinking, so trying them one by one
  // would go far beyond it.
  for (const width of [1, 500, 1e9]) {
    layOut(long, width, count);
    // Where the margins take all of the room, less than nothing is left.
    for (const height of [300, 0, -20]) fitInto(long.setFontSize(1e30), { width, height }, count);
  }
  expect(read).toBeLessThan(100 * LONGEST_TEXT);
  // The loop has left the size at 1e30 in this same message, so it is set back. A line that runs
  // on ends at 200 times the size, here 2000.
  const { lines, width } = layOut(long.setFontSize(10), 0, measure);
  expect([lines.length <= MOST_LINES, width <= 2000]).toEqual([true, true]);
  expect(lines.at(-1)?.endsWith('…')).toBe(true);
});

test('widths without a font are about those of the usual font', () => {
  expect(estimateWidth('The quick brown fox', 100)).toBeCloseTo(917, 0);
  expect(estimateWidth('你好', 100)).toBe(200);
});
