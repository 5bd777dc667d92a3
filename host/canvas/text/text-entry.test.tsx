/*
 * Checks what comes of typing in a text field above the canvas while others change the same page.
 * The helpers wire a TextEntry to a PageAlone, so that a change of the page reaches `follow`, and
 * they type by setting the value of the textarea and sending its input event. The tests then close
 * or keep the entry and read the result from the content of the page, the field or the camera.
 */
import { DeviceEventEmitter } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';
import { type Rect, textIn } from '#drawing';
import * as pb from '#protocol';
import { silentModule } from '../../testing';
import { Markers } from '../markers/markers';
import type { Painter } from '../painting/painter';
import { PageAlone } from '../testing/page-alone';
import { Viewport } from '../viewport/viewport';
import { TextEntry } from './text-entry';

// Without a canvas nothing can be measured here: each letter is half as wide as it is high.
vi.mock('../painting/ink/measure-text', () => ({
  // The widths expected below rest on this: at size 20 a letter takes 10 points, so 'a few words'
  // with its 11 letters takes 110.
  measureText: (text: string, size: number) => (text.length * size) / 2,
}));

// Some tests leave their field open, and `theField` would find that one first in the next test.
beforeEach(() => document.body.replaceChildren());

function begin(
  page = new PageAlone(),
  { viewport = new Viewport(() => {}), board }: { viewport?: Viewport; board?: Rect } = {},
) {
  const entry = new TextEntry({
    element: document.body,
    page: page.edited,
    painter: silentModule<Painter>(),
    viewport,
    // Without a board the room for a line is infinite, so the text breaks only where somebody
    // typed a line break.
    bounds: () => board,
    changed: () => {},
  });
  page.subscribe({ changed: () => entry.follow() });
  return entry;
}

const theField = () => document.querySelector('textarea') as HTMLTextAreaElement;

/**
 * Setting the value from a script sends no input event, and without that the entry would not learn
 * of the words.
 */
function type(words: string) {
  theField().value = words;
  theField().dispatchEvent(new Event('input'));
}

test('the colour of a text that somebody else has written brings no other styles along', () => {
  const entry = begin();
  const colorOf = (color: string) => {
    const text = new pb.Text().setContent('Hello').setColor(color);
    // Opening closes the former entry and removes its field, so `theField` finds the new one.
    entry.open(new pb.Magnet().setMagnetId('1').setScale(1).setText(text));
    const { style } = theField();
    return [style.color, style.position];
  };
  expect(colorOf('#ff0000')).toEqual(['rgb(255, 0, 0)', '']);
  expect(colorOf('#ff0000; position: fixed')).toEqual(['', '']);
});

const note = (words: string, color = 'yellow', x = 0) =>
  new pb.Magnet()
    .setMagnetId('1')
    .setLayerId('0')
    .setPositionX(x)
    .setPostIt(
      new pb.PostIt()
        .setWidth(200)
        .setHeight(200)
        .setBackgroundColor(color)
        .setText(new pb.Text().setContent(words)),
    );

test('whoever writes on a page that somebody deletes gets the words back', async () => {
  const given: string[] = [];
  DeviceEventEmitter.addListener('showToast', ({ written }) => given.push(written));
  const page = new PageAlone();
  const entry = begin(page);
  page.isDeleted = true;
  // The empty round types nothing, so closing has nothing to give back and only the second round
  // brings a toast.
  for (const words of ['', 'A long thought']) {
    entry.open(note(''), { isNew: true });
    if (words) type(words);
    entry.close();
  }
  await Promise.resolve();
  expect(given).toEqual(['A long thought']);
});

// Each row holds what the other person makes of the note, what is typed here, and the words,
// colour and position in the end. From 'milk', their 'oat milk' and the own 'milk, bread' are
// merged into 'oat milk, bread'. A deleted note comes back only if something was typed.
test.each([
  [
    'gives the note another colour',
    note('milk', 'blue'),
    'milk, bread',
    ['milk, bread', 'blue', 0],
  ],
  ['moves the note', note('milk', 'yellow', 90), 'milk, bread', ['milk, bread', 'yellow', 90]],
  ['writes on it, too', note('oat milk'), 'milk, bread', ['oat milk, bread', 'yellow', 0]],
  ['writes on it, and one types nothing', note('oat milk'), '', ['oat milk', 'yellow', 0]],
  ['deletes it', undefined, 'milk, bread', ['milk, bread', 'yellow', 0]],
  ['deletes it, and one types nothing', undefined, '', undefined],
])('while one types, somebody %s', (_, theirs, typed, end) => {
  const page = new PageAlone();
  const found = () => {
    const magnet = page.content.get('1')?.content;
    if (!(magnet instanceof pb.Magnet)) return undefined;
    const color = magnet.getPostIt()?.getBackgroundColor();
    return [textIn(magnet)?.getContent(), color, magnet.getPositionX()];
  };
  const before = note('milk');
  page.changeBySomebody([{ to: before }]);
  const entry = begin(page);
  entry.open(before);
  // An empty string stands for no typing at all: sending it as input would clear the note.
  if (typed) type(typed);
  page.changeBySomebody([{ from: before, to: theirs }]);
  // The field must show the merged words before it is closed. In the last row it is gone by then,
  // so both sides are undefined.
  expect(theField()?.value).toBe(end?.[0]);
  entry.close();
  expect(found()).toEqual(end);
});

test('what was made for a layer comes onto another one when that is deleted meanwhile', () => {
  const page = new PageAlone();
  const layer = new pb.CanvasLayer().setId('7').setOrder(7).setIsVisible(true);
  page.edit(new pb.PageEvent().setAddLayer(new pb.PageEventAddLayer().setLayer(layer)));
  const entry = begin(page);
  entry.open(note('').setLayerId('7').setText(new pb.Text()), { isNew: true });
  type('Hello');
  // The text has not been kept yet, so it is `close` that must find it another layer.
  page.edit(new pb.PageEvent().setDeleteLayer(new pb.PageEventDeleteLayer().setLayerId('7')));
  entry.close();
  expect(page.content.onLayer('0')).toHaveLength(1);
});

const newText = () =>
  new pb.Magnet()
    .setMagnetId('1')
    .setLayerId('0')
    .setScale(1)
    .setText(new pb.Text().setFontSize(20));

// The text begins at 50 and the board ends at 200, which leaves 150. 29 letters need 290 and get
// that width; 11 letters need 110 and keep 0, which means free. A width equal to the room does not
// count as chosen by somebody, so 'a few' goes back to 0.
test('a line breaks where the board ends, for everybody', () => {
  const page = new PageAlone();
  const entry = begin(page, { board: { left: 0, top: 0, right: 200, bottom: 900 } });
  const widthAfter = (words: string) => {
    type(words);
    entry.keep();
    const magnet = page.content.get('1')?.content;
    return magnet instanceof pb.Magnet && magnet.getText()?.getWidth();
  };
  entry.open(newText().setPositionX(50), { isNew: true });
  expect(widthAfter('a few words')).toBe(0);
  expect(widthAfter('a few words that are too many')).toBe(150);
  expect(widthAfter('a few')).toBe(0);
});

test('a comment stays beside the line that it is about while the text goes on', () => {
  const page = new PageAlone();
  const magnet = newText();
  magnet.getText()?.setContent('One');
  page.changeBySomebody([{ to: magnet }]);
  const markers = new Markers(() => {});
  markers.enter(page);
  markers.place(0, [-2, 3]);
  expect(markers.active?.footing.magnetId).toBe('1');
  page.subscribe({ changed: (change) => markers.pageChanged(change, true) });
  const entry = begin(page);
  entry.open(magnet);
  for (const words of ['One\nTwo', 'One\nTwo, and much more\nThree']) {
    type(words);
    entry.keep();
    expect(markers.active?.footing.at).toEqual([-2, 3]);
  }
  // The text keeps its upper left corner as it grows, so its position moves down. Had it not
  // moved, the unchanged place of the comment would prove nothing.
  const grown = page.content.get('1')?.content as pb.Magnet;
  expect(grown.getPositionY()).toBeGreaterThan(9);
});

test('the camera follows whoever writes, and no colleague', () => {
  const page = new PageAlone();
  const viewport = new Viewport(() => {});
  viewport.resize(400, 300);
  const entry = begin(page, { viewport });
  // Half a line of 25 points, which puts the upper edge of the text at 0.
  const text = newText().setPositionY(12.5);
  page.changeBySomebody([{ to: text }]);
  entry.open(text);
  type('one\n'.repeat(20));
  // 21 lines of 25 points, and some room below them.
  expect(viewport.camera.y).toBeCloseTo(21 * 25 + 24 - 300);
  type('far '.repeat(50));
  expect(viewport.camera.x).toBeCloseTo(200 * 10 + 24 - 400);
  // With nothing left unkept, the words of the colleague go into the field at once.
  entry.keep();

  const { camera } = viewport;
  const own = page.content.get('1')?.content as pb.Magnet;
  const theirs = own.clone();
  theirs.getText()?.setContent(`${'far '.repeat(50)}${'their words\n'.repeat(50)}`);
  page.changeBySomebody([{ from: own, to: theirs }]);
  // Makes sure that their words have arrived, as the camera would stay where it is without them,
  // too.
  expect(theField().value).toContain('their words');
  expect(viewport.camera).toEqual(camera);
});

test.each([
  ['Escape', {}, false, 0],
  ['Escape', { isComposing: true }, true, 0],
  ['Tab', {}, true, 1],
  ['Tab', { shiftKey: true }, true, 0],
])('%s (%o) stays in the text: %s', (key, init, stays, insertions) => {
  const insert = vi.fn();
  // The spy only counts the calls; no spaces get into the field.
  Object.assign(document, { execCommand: insert });
  begin().open(newText(), { isNew: true });
  // Unless the event is cancelable, `defaultPrevented` stays false whatever the entry does.
  const event = new KeyboardEvent('keydown', { key, ...init, cancelable: true });
  theField().dispatchEvent(event);
  expect([theField() !== null, insert.mock.calls.length]).toEqual([stays, insertions]);
  // Tab is held back with Shift as well, where nothing is inserted, so that the focus does not
  // leave the field.
  expect(event.defaultPrevented).toBe(key === 'Tab');
});
