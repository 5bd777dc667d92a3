/*
 * Drives the mounted editor through the same canvas event that the native menu sends, and reads
 * the result from the store. Each event names the place just past the last colour, which the
 * editor takes as a request for a new one.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, defaultDiyBrushColorList } from '#core';
import { sendEvent } from '../../../../host/events';
import { preferenceKeeper } from '../../accessors';
import { renderInKit } from '../../kit/testing';
import { installTablet } from '../../testing/tablet';
import { ColorPaletteEditor } from './color-palette-editor';

installTablet();
afterEach(cleanup);

test('the menu of the canvas adds colours until the palette is full', async () => {
  // Palette changes then reach the store without saveSoon doing anything.
  vi.spyOn(preferenceKeeper, 'saveSoon').mockImplementation(() => {});
  const { store } = await renderInKit(
    <ColorPaletteEditor />,
    actions.quill.setDiyBrushColorList(defaultDiyBrushColorList.slice(0, 13)),
  );
  const palette = () => store.getState().quill.diyBrushColorList;
  const place = { left: 300, top: 200, right: 340, bottom: 240 };
  const add = () =>
    act(async () =>
      sendEvent('updateColorPalette', { index: palette().length, color: '#123456', ...place }),
    );
  // From 13 colours this makes 14 and opens the editor. The next makes 15, and the last, at index
  // 15, is turned down.
  await add();
  screen.getByRole('textbox', { name: 'Color code' });
  await add();
  await add();
  expect(palette()).toHaveLength(15);
});
