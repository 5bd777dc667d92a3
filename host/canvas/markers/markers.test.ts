/*
 * Runs the marker store on real page content and checks both what it shows and what it tells the
 * application. The open helper sets up a page with a note and three markers and writes each event
 * down as a short text. Reading these texts empties the list, so tests read it once after their
 * preparations to see only what follows.
 */
import { expect, test, vi } from 'vitest';
import { FARTHEST, PageContent, stepsFor } from '#drawing';
import * as pb from '#protocol';
import { onGround } from './footing';
import { type Marker, STICKER, THREAD } from './marker';
import { Markers } from './markers';
import { configText, markerIn } from './messages';

const thread = (id: string, state: Partial<Marker['subject']> = {}): Marker => ({
  id,
  subject: {
    type: THREAD,
    order: 1,
    isRead: false,
    isResolved: false,
    ...state,
  } as Marker['subject'],
  footing: onGround([10, 20]),
});

const sticker = (id: string, message = '👍'): Marker => ({
  id,
  subject: { type: STICKER, message, creatorName: 'Maya', isOwn: true },
  footing: onGround([0, 0]),
});

/** A page with a note at 100, 100, and markers whose events are written down in short. */
function open() {
  const content = new PageContent();
  const note = (x: number, y = 100, height = 50) =>
    new pb.Magnet()
      .setMagnetId('7')
      .setLayerId('0')
      .setPositionX(x)
      .setPositionY(y)
      .setPostIt(new pb.PostIt().setWidth(50).setHeight(height));
  // Applies one change to the page and hands back the result, which the store needs to take its
  // markers along. Without a target the note is removed.
  const put = (magnet: pb.Magnet | undefined, from?: pb.Magnet) => {
    const [step = new pb.PageEvent()] = stepsFor([{ from, to: magnet }]);
    return content.apply(step);
  };
  put(note(100));
  const shownNote = () => content.get('7')?.content as pb.Magnet;

  const events: string[] = [];
  const reported: pb.AnnotationConfigs.AnnotationState[] = [];
  const { AnnotationConfig, AnnotationState } = pb.AnnotationConfigs;
  const markers = new Markers((name, event) => {
    // Events that end a selection carry no configuration; they are written down without an id.
    const config = 'config' in event ? event.config : '';
    // An update carries a whole configuration with the state inside, while an activation carries
    // the bare state. Only updates have a phase, so that decides how to decode.
    const state =
      'phase' in event
        ? AnnotationConfig.deserializeBinary(config).getAnnotationState()
        : AnnotationState.deserializeBinary(config);
    if (config && state) reported.push(state);
    const kind = name.replace('onAnnotationMarker', '');
    const what = 'phase' in event ? event.phase : event.type;
    // The number is the phase for updates and the marker type for the others: "Update 1 a" is
    // thread a on its way, "Active 1 s" is sticker s being selected. A pending marker has no id,
    // which leaves "Active 0".
    events.push(`${kind} ${what} ${state?.getId() ?? ''}`.trim());
  });
  markers.enter({ boardId: 'board', pageId: 'page', content });
  markers.load([thread('a'), thread('b'), sticker('s')]);
  return {
    markers,
    moveNote: (x: number) => markers.pageChanged(put(note(x), note(0)), true),
    /** Its upper edge stays at 75. */
    resizeNote: (height: number, isOwn: boolean) =>
      markers.pageChanged(put(note(100, 75 + height / 2, height), shownNote()), isOwn),
    deleteNote: (isOwn: boolean) => markers.pageChanged(put(undefined, note(0)), isOwn),
    lastReported: () => reported.at(-1),
    /** What was told since the last time. */
    told: () => events.splice(0),
  };
}

/**
 * Outside the note, which covers 75 to 125 in both directions, so a marker placed here stands on
 * free ground.
 */
const free = [0, 0] as const;

// From one thread to another no end is told, as the open interface can go on with the next. A new
// place or another type ends the selection first, and the end comes before the new start.
test.each<[string, (markers: Markers) => void, string[]]>([
  ['another thread is selected', (markers) => markers.select('b'), ['Active 0 b']],
  ['a sticker is selected', (markers) => markers.select('s'), ['CleanActive 0', 'Active 1 s']],
  ['one of another page is asked for', (markers) => markers.select('elsewhere'), []],
  ['a place is marked', (markers) => markers.place(THREAD, free), ['CleanActive 0', 'Active 0']],
  ['something else is touched', (markers) => markers.leave(), ['CleanActive 0']],
  ['the application drops it', (markers) => markers.clean(), ['CleanActive 0']],
  ['it is deleted', (markers) => markers.delete('a'), ['CleanActive 0']],
  ['the markers come without it', (markers) => markers.load([thread('b')]), ['CleanActive 0']],
  ['the markers come again', (markers) => markers.load([thread('a')]), []],
  ['the page is left', (markers) => markers.leavePage(), ['CleanActive 0']],
])('a thread is selected, then %s', (_, act, expected) => {
  const { markers, told } = open();
  markers.select('a');
  told();
  act(markers);
  expect(told()).toEqual(expected);
});

// A pending marker passes to a thread or to another place without an end in between, as long as
// the type stays the same.
test.each<[string, (markers: Markers) => void, string[]]>([
  ['moves to another place', (markers) => markers.place(THREAD, free), ['Active 0']],
  [
    'gives way to its sticker',
    (markers) => markers.place(STICKER, free),
    ['CleanActive 0', 'Active 1'],
  ],
  ['becomes a thread', (markers) => markers.select('a'), ['Active 0 a']],
  ['gives way to a sticker', (markers) => markers.select('s'), ['CleanActive 0', 'Active 1 s']],
  ['is taken back', (markers) => markers.cleanPending(), ['CleanActive 0']],
  ['stays when the selection is dropped', (markers) => markers.clean(), []],
  ['goes with a touch elsewhere', (markers) => markers.leave(), ['CleanActive 0']],
])('a pending marker %s', (_, act, expected) => {
  const { markers, told } = open();
  markers.place(THREAD, [5, 5]);
  expect(told()).toEqual(['Active 0']);
  act(markers);
  expect(told()).toEqual(expected);
});

// Dropping the selection is answered even when there is none, with the thread type. The other two
// ways stay silent then.
test('the application hears that nothing is selected when it asks, and only then', () => {
  const { markers, told } = open();
  markers.leave();
  markers.cleanPending();
  expect(told()).toEqual([]);
  markers.clean();
  expect(told()).toEqual(['CleanActive 0']);
});

test('those of the shown kinds are to be seen that pass the filter, and the active one with its kind', () => {
  const { markers } = open();
  const resolved = thread('done', { isResolved: true });
  markers.load([resolved, thread('read', { isRead: true }), sticker('up'), sticker('party', '🎉')]);
  const ids = () => markers.current().map(({ id }) => id);
  const filter = (message: pb.AnnotationFilter) => markers.sift((sieve) => sieve.take(message));
  const { CommentFilter, StickerFilter } = pb.AnnotationFilter;

  expect(ids()).toEqual([]);
  markers.sift((sieve) => sieve.show(true, false));
  expect(ids()).toEqual(['done', 'read']);
  filter(new pb.AnnotationFilter().setComment(CommentFilter.UNREAD));
  // Of the two threads only this one is unread, though it is resolved.
  expect(ids()).toEqual(['done']);
  filter(new pb.AnnotationFilter().setComment(CommentFilter.UNRESOLVED));
  markers.sift((sieve) => sieve.show(true, true));
  // The later comment filter replaces the earlier one: the read thread is back and the resolved
  // one is gone.
  expect(ids()).toEqual(['read', 'up', 'party']);
  filter(new pb.AnnotationFilter().setSticker(new StickerFilter().setMessage('🎉')));
  markers.select('done');
  // The resolved thread fails the filter but is shown because it is active, and it comes last to
  // lie above the others.
  expect(ids()).toEqual(['read', 'party', 'done']);
  markers.sift((sieve) => sieve.show(false, false));
  // Hiding its kind hides even the active marker, but doesn't end its selection: it is back at the
  // end once threads are shown again.
  expect(ids()).toEqual([]);
  markers.sift((sieve) => sieve.show(true, true));
  expect(ids().at(-1)).toBe('done');
  filter(new pb.AnnotationFilter().setSticker(new StickerFilter()));
  markers.place(STICKER, free);
  expect(ids()).toEqual(['read', 'up', 'party', '']);

  // Hiding the stickers also drops their filter, so both are there when they are shown again. The
  // one still being placed stays last throughout.
  filter(new pb.AnnotationFilter().setSticker(new StickerFilter().setMessage('🎉')));
  markers.sift((sieve) => sieve.show(true, false));
  markers.sift((sieve) => sieve.show(true, true));
  expect(ids()).toEqual(['read', 'up', 'party', '']);
});

// Without a page the list is empty although the markers are kept. Leaving the page discards them,
// so entering again brings nothing back.
test('markers that are told before their page is there are shown with it', () => {
  const markers = new Markers(() => {});
  markers.sift((sieve) => sieve.show(true, true));
  markers.load([thread('a')]);
  expect(markers.current()).toEqual([]);
  const page = { boardId: 'board', pageId: 'page', content: new PageContent() };
  markers.enter(page);
  expect(markers.current()).toHaveLength(1);
  markers.leavePage();
  markers.enter(page);
  expect(markers.current()).toEqual([]);
});

test('a marker is dragged in phases, and nobody else moves it meanwhile', () => {
  const { markers, told, lastReported } = open();
  const held = markers.hold('a');
  held.moveTo([300, 300]);
  // The update changes the thread but not its place, since the user holds it. The one from
  // elsewhere is skipped, as the page doesn't have it.
  markers.update([thread('a', { isRead: true }), thread('elsewhere')]);
  held.moveTo([310, 300]);
  markers.load([thread('a')]);
  held.drop();
  expect(told()).toEqual(['Update 0 a', 'Update 1 a', 'Update 1 a', 'Update 2 a']);
  // The load in between carried the old place, 10, 20; had it been taken, the drop would have told
  // 10.
  expect(lastReported()?.getWorldPosition()?.getX()).toBe(310);

  // After the deletion the handle finds no marker, so moving and dropping do nothing and only the
  // start is told.
  const gone = markers.hold('a');
  markers.delete('a');
  gone.moveTo([0, 0]);
  gone.drop();
  expect(told()).toEqual(['Update 0 a']);
});

test('a marker goes along with the object that it stands on, until it is freed', () => {
  const { markers, moveNote, deleteNote, lastReported } = open();
  const place = () => markers.active?.footing.at;
  // The note's centre is at 100, 100, so the marker is 10 to the left of it and 10 below. With the
  // note at 200 that gives 190, 110.
  markers.place(THREAD, [90, 110]);
  expect(lastReported()?.getAnnotateOn()?.getMagnetId()).toBe('7');
  moveNote(200);
  expect(place()).toEqual([190, 110]);

  moveNote(100);
  // The marker is now free while still above the note. Holding it in that state keeps it free for
  // the whole drag, even though 105, 110 lies on the note too.
  markers.link(false);
  const held = markers.hold('');
  held.moveTo([105, 110]);
  held.drop();
  expect(lastReported()?.getAnnotateOn()?.getMagnetId()).toBe('0');
  // Tied again at 105, 110, it is 5 to the right of the centre, so the note at 150 takes it to
  // 155. It stays there when the note is deleted.
  markers.link(true);
  expect(lastReported()?.getAnnotateOn()?.getMagnetId()).toBe('7');
  moveNote(150);
  deleteNote(false);
  expect(place()).toEqual([155, 110]);
});

test.each([
  ['its user', true, ['Update 2 a']],
  ['somebody else', false, []],
])('when %s makes an object larger or smaller, its marker stays', (_, isOwn, expected) => {
  // Set before the store is built, so that its wait before telling of shifted markers can be run
  // forward.
  vi.useFakeTimers();
  const { markers, resizeNote, lastReported, told } = open();
  const held = markers.hold('a');
  held.moveTo([105, 110]);
  held.drop();
  told();
  const place = () => markers.select('a')?.footing.at;
  // With its upper edge at 75 the note reaches down to 175, 475 and 125, so the marker at 110 is
  // inside each time and stays.
  for (const height of [100, 400, 50]) {
    resizeNote(height, isOwn);
    expect(place()).toEqual([105, 110]);
  }
  // Now the note ends at 95, above the marker, which moves to the nearest point of the edge. The
  // new centre is at 85, so the offset told is 10.
  resizeNote(20, isOwn);
  expect(place()).toEqual([105, 95]);
  // Discards the activations that reading the place has caused. The four changes of size lead to
  // one update after the pause, and only where the user has made them.
  told();
  vi.advanceTimersByTime(1000);
  expect(told()).toEqual(expected);
  if (isOwn) expect(lastReported()?.getAnnotateOn()?.getOffset()?.getY()).toBe(10);
  vi.useRealTimers();
});

test.each([
  ['its user', true, ['Update 2 a']],
  ['somebody else', false, []],
])('when %s deletes the object under a marker, its place is told once', (_, isOwn, expected) => {
  const { markers, moveNote, deleteNote, lastReported, told } = open();
  const held = markers.hold('a');
  held.moveTo([105, 110]);
  held.drop();
  // Moving the note takes the marker to 205 without an event, so the application still has 105.
  // The deletion is the last chance to tell the real place.
  moveNote(200);
  told();
  deleteNote(isOwn);
  expect(told()).toEqual(expected);
  if (isOwn) expect(lastReported()?.getWorldPosition()?.getX()).toBe(205);
});

// A position of zeros must still be present in the message, and a marker must survive the way to
// text and back unchanged, as must a thread without a number.
test('a place is told whole, even where all of it is 0', () => {
  const { markers, lastReported } = open();
  markers.select('s');
  expect(lastReported()?.hasWorldPosition()).toBe(true);
  expect(lastReported()?.getAnnotateOn()?.hasOffset()).toBe(true);
  expect(markerIn(configText(sticker('s')))).toEqual(sticker('s'));
  expect(markerIn(configText(thread('a', { order: -1 })))).toEqual(thread('a', { order: -1 }));
});

test('what somebody has pinned beyond the page is shown at its end', () => {
  const { markers } = open();
  // Both ways to an extreme place are tried: a position of its own, and an offset from the note.
  // Each ends a little short of the farthest visible point, and the other coordinate is kept.
  const offset: [number, number] = [-1e300, 0];
  markers.load([
    { ...thread('far'), footing: onGround([1e300, 20]) },
    { ...thread('carried'), footing: { at: [0, 0], magnetId: '7', offset } },
  ]);
  const placeOf = (id: string) => markers.select(id)?.footing.at ?? [];
  const [right = 0, top] = placeOf('far');
  const [left = 0] = placeOf('carried');
  expect([right > 900_000, right < FARTHEST, top]).toEqual([true, true, 20]);
  expect([left < -900_000, left > -FARTHEST]).toEqual([true, true]);
});
