import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { silentModule } from '../../testing';
import type { Painter } from '../painting/painter';
import { PageAlone } from '../testing/page-alone';
import { Viewport } from '../viewport/viewport';
import { TextEntry } from './text-entry';

test('the colour of a text that somebody else has written brings no other styles along', () => {
  const entry = new TextEntry({
    element: document.body,
    page: new PageAlone().edited,
    painter: silentModule<Painter>(),
    viewport: new Viewport(() => {}),
    bounds: () => undefined,
    changed: () => {},
  });
  const colorOf = (color: string) => {
    const text = new pb.Text().setContent('Hello').setColor(color);
    entry.open(new pb.Magnet().setMagnetId('1').setScale(1).setText(text));
    const { style } = document.querySelector('textarea') as HTMLTextAreaElement;
    return [style.color, style.position];
  };
  expect(colorOf('#ff0000')).toEqual(['rgb(255, 0, 0)', '']);
  expect(colorOf('#ff0000; position: fixed')).toEqual(['', '']);
});
