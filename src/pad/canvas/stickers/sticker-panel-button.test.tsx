/*
 * Presses the button in a store filled beforehand and checks what reaches the server and the
 * state. The tests turn on two records: the one that says how far the user has read, and the
 * active one, which stays behind so that the panel can tell what was new when it opened.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { actions, annotationType, IdleBoard, StickerAnnotation } from '#core';
import { atWork } from '../../testing/at-work';
import { StickerPanelButton } from './sticker-panel-button';

afterEach(cleanup);

test('opening the stickers reads the new ones, and the panel can still mark them', async () => {
  // Of the stickers 12 and 9, only 12 lies beyond this record, so just one is new.
  const readRecord = { readUntil: 9, readAt: new Date(0) };
  const stickers = [12, 9].map((order) => new StickerAnnotation({ id: `${order}`, order }));
  const { store, started, draw } = await atWork(
    actions.annotation.setAnnotations(annotationType.Sticker, stickers),
    actions.sticker.setReadRecord(readRecord),
    actions.ui.setAttachmentsLoaded(true),
  );
  draw(<StickerPanelButton />);
  const tap = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
  const panel = () => {
    const { sidePanelVisible, sidePanelMode } = store.getState().ui;
    // The mode while the panel is visible, otherwise false.
    return sidePanelVisible && sidePanelMode;
  };
  tap('Stickers, some new');
  // Exactly one request, up to the newest sticker.
  expect(started).toMatchObject([{ stickersRead: { body: { read_until: 12 } } }]);
  expect(store.getState().annotation.sticker.activeReadRecord).toEqual(readRecord);
  expect([panel(), store.getState().quill.canvasMode]).toEqual(['stickers', 'sticker']);
  // The record in the store still ends at 9, so the button keeps its unread name.
  tap('Stickers, some new');
  expect([panel(), store.getState().quill.canvasMode]).toEqual([false, 'sticker']);
});

test('opened too early, the panel marks what is newer than the first record to come', async () => {
  const record = (readUntil: number) => ({ readUntil, readAt: new Date(0) });
  // Attachments aren't marked as loaded here, so the press sets no active record and 99 is passed
  // over.
  const { store, draw } = await atWork(actions.sticker.setReadRecord(record(99)));
  draw(<StickerPanelButton />);
  fireEvent.click(screen.getByRole('button', { name: 'Stickers' }));
  // The 9 fills the empty place; the 12 after it must not replace it.
  for (const readUntil of [9, 12]) store.dispatch(actions.sticker.setReadRecord(record(readUntil)));
  expect(store.getState().annotation.sticker.activeReadRecord).toEqual(record(9));
});

test('the stickers of the last board are not read on the next one', async () => {
  // The order matters: the sticker is there before the board changes. Were it kept, 9 would count
  // as unread, since there is no record.
  const { started, draw } = await atWork(
    actions.annotation.setAnnotations(annotationType.Sticker, [
      new StickerAnnotation({ order: 9 }),
    ]),
    actions.ui.setAttachmentsLoaded(true),
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'next' }),
  );
  draw(<StickerPanelButton />);
  fireEvent.click(screen.getByRole('button', { name: 'Stickers' }));
  expect(started).toEqual([]);
});
