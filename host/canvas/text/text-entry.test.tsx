import { beforeEach, expect, test } from 'vitest';
import { textIn } from '#drawing';
import * as pb from '#protocol';
import { silentModule } from '../../testing';
import type { Painter } from '../painting/painter';
import { PageAlone } from '../testing/page-alone';
import { Viewport } from '../viewport/viewport';
import { TextEntry } from './text-entry';

beforeEach(() => document.body.replaceChildren());

function begin(page = new PageAlone()) {
  const entry = new TextEntry({
    element: document.body,
    page: page.edited,
    painter: silentModule<Painter>(),
    viewport: new Viewport(() => {}),
    bounds: () => undefined,
    changed: () => {},
  });
  page.subscribe({ changed: () => entry.follow() });
  return entry;
}

const theField = () => document.querySelector('textarea') as HTMLTextAreaElement;

function type(words: string) {
  theField().value = words;
  theField().dispatchEvent(new Event('input'));
}

test('the colour of a text that somebody else has written brings no other styles along', () => {
  const entry = begin();
  const colorOf = (color: string) => {
    const text = new pb.Text().setContent('Hello').setColor(color);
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
  if (typed) type(typed);
  page.changeBySomebody([{ from: before, to: theirs }]);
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
  page.edit(new pb.PageEvent().setDeleteLayer(new pb.PageEventDeleteLayer().setLayerId('7')));
  entry.close();
  expect(page.content.onLayer('0')).toHaveLength(1);
});
