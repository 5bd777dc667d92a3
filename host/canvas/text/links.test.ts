/*
 * Checks which link a tap opens by laying out a text, tapping the middle of a chosen letter and
 * collecting the addresses handed to the opener. An empty list therefore means that the tap opened
 * nothing.
 */
import { expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { deskWith, touch } from '../testing/desk';
import { PageAlone } from '../testing/page-alone';
import { Link } from '../tools/taps/link';
import { textPlace } from './object-text';

// A fixed measure makes the places predictable: at size 20, a letter is 1 * 20 / 2 = 10 wide,
// whatever the font.
vi.mock('../painting/ink/measure-text', () => ({
  measureText: (text: string, size: number) => (text.length * size) / 2,
}));

/** What a tap on a letter of a text opens. Each letter is 10 wide, and each line 25 high. */
function opened(content: string, letter: number, { line = 0, width = 0 } = {}): string[] {
  const page = new PageAlone();
  const text = new pb.Text().setContent(content).setFontSize(20).setWidth(width).setHeight(50);
  const { layerId = '' } = page.edited.newPlace() ?? {};
  const magnet = new pb.Magnet().setMagnetId('1').setLayerId(layerId).setText(text);
  page.edited.change([{ to: magnet }]);
  // The text lies around its object's centre, so it begins half its width to the left and half of
  // its height of 50 above.
  const [left, top] = [-textPlace(magnet).layout.width / 2, -25];
  const urls: string[] = [];
  const place = touch(left + letter * 10 + 5, top + line * 25 + 12);
  new Link(deskWith(page), (url) => urls.push(url)).tap(place);
  return urls;
}

test.each([
  ['See https://a.example/b.', 10, 'https://a.example/b'],
  ['(https://a.example/b)', 10, 'https://a.example/b'],
  ['https://a.example/b_(c)', 10, 'https://a.example/b_(c)'],
  ['Https://a.example', 10, 'Https://a.example'],
  ['请看https://a.example/b，谢谢', 10, 'https://a.example/b'],
  ['https://a.example/b谢谢', 10, 'https://a.example/b'],
  ['https://a.example https://b.example', 30, 'https://b.example'],
])('in “%s” a tap opens the link, and nothing around it', (content, letter, url) => {
  expect(opened(content, letter)).toEqual([url]);
});

// The first address is also the beginning of the second, so finding links by their words alone
// could confuse them.
test('each line opens its own link, even if another one begins like it', () => {
  const content = 'https://a.example/b\nhttps://a.example/b/c';
  expect([0, 1].flatMap((line) => opened(content, 5, { line }))).toEqual(content.split('\n'));
});

test('words beside a link open nothing', () => {
  expect(opened('The tickets are at https://a.example', 3)).toEqual([]);
});

// The link has 19 letters and needs 190, but only 100 are given. A tap in the second row must
// still open the whole address.
test('a long link goes on in the next line', () => {
  const link = 'https://a.example/b';
  expect(opened(link, 5, { line: 1, width: 100 })).toEqual([link]);
});
