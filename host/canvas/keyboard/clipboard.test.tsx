/*
 * Sends cut and paste events to the document and looks at what the page then holds. The listeners
 * are registered once for both tests and ask for the desk at each event, so layOut only has to
 * replace the variable before a key is pressed.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { silentModule } from '../../testing';
import type { Marker } from '../markers/marker';
import { deskWith } from '../testing/desk';
import { PageAlone } from '../testing/page-alone';
import type { Desk } from '../tools';
import { shareClipboard } from './clipboard';

let desk: Desk;
shareClipboard({ images: silentModule(), desk: () => desk });

const copied = new Map<string, string>();
const clipboardData = {
  files: [],
  setData: (kind: string, data: string) => copied.set(kind, data),
  // An empty string for a kind that was never set, as a real DataTransfer gives.
  getData: (kind: string) => copied.get(kind) ?? '',
};
const press = (name: 'cut' | 'paste') =>
  document.dispatchEvent(Object.assign(new Event(name), { clipboardData }));

/** A section with a note on it; the section is selected. */
function layOut(active?: Marker) {
  const page = new PageAlone();
  const magnet = (id: string) => new pb.Magnet().setMagnetId(id);
  const section = magnet('1').setSection(new pb.Section().setWidth(400).setHeight(400));
  const note = magnet('2').setPostIt(new pb.PostIt().setWidth(100).setHeight(100));
  page.changeBySomebody([{ to: section }, { to: note }]);
  // Has nothing but the active marker, which is what cutting asks for.
  const markers = Object.create(null, { active: { value: active } });
  desk = { ...deskWith(page), markers };
  // Only the section is chosen; the note must come along because it lies on it.
  desk.selection.choose(page.content.items.slice(0, 1).map(({ key }) => key));
  return page.content;
}

test('a section that is cut takes along what lies on it, which is there once when it is pasted', () => {
  const content = layOut();
  press('cut');
  expect(content.items).toHaveLength(0);
  press('paste');
  // Two and not three: had the note stayed behind at the cut, its copy would be a second one.
  expect(content.items).toHaveLength(2);
});

test('whoever reads a comment cuts nothing that was selected before', () => {
  // Any object will do as the marker, since cutting only asks whether there is one.
  const content = layOut(silentModule());
  press('cut');
  expect(content.items).toHaveLength(2);
});
