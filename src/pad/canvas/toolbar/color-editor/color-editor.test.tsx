/*
 * Checks the colour editor through its text fields, and the conversion between hex and HSV by
 * itself. An owner component holds the colour as a real parent would, so each accepted colour
 * comes back into the fields. The tests then compare what was submitted with what the fields show.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, ColorFormats } from '#core';
import { renderInKit } from '../../../kit/testing';
import { installTablet } from '../../../testing/tablet';
import { ColorEditor } from '.';
import { fromHex, fromHsv } from './hsv';

installTablet();
afterEach(cleanup);

/**
 * Shared by the tests, so each clears it first; otherwise calls from an earlier one would upset
 * the counts.
 */
const submitted = vi.fn();

function Owner() {
  // In channels this is 12, 200 and 45, which is where the 200 for green and the #FFC82D further
  // down come from.
  const [color, setColor] = useState('#0CC82D');
  const submitColor = (hex: string) => {
    submitted(hex);
    setColor(hex);
  };
  const nothing = () => {};
  return (
    <ColorEditor
      startHex={color}
      submitColor={submitColor}
      deleteColor={nothing}
      deleteEnabled={false}
      requestClose={nothing}
    />
  );
}

const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name });
/**
 * Replaces the whole text in one change, not key by key, so no states in between are reported.
 */
const type = (name: string, value: string) => fireEvent.change(field(name), { target: { value } });
const pressReturn = (name: string) => fireEvent.keyDown(field(name), { key: 'Enter' });

test('a code counts once it is whole, and on return the field shows a colour again', async () => {
  submitted.mockClear();
  await renderInKit(<Owner />);
  type('Color code', '#ff00');
  expect(submitted).not.toHaveBeenCalled();
  type('Color code', '#ff0000');
  expect(submitted).toHaveBeenLastCalledWith('#FF0000');
  expect(field('Color code').value).toBe('#FF0000');
  type('Color code', '#GG0000');
  pressReturn('Color code');
  expect(submitted).toHaveBeenLastCalledWith('#FF0000');
  expect(field('Color code').value).toBe('#FF0000');
});

// Six digits without the sign are held back while typing, as more may follow. Leaving the field
// adds the sign and submits once.
test('a code counts without its sign, also for who goes on elsewhere', async () => {
  submitted.mockClear();
  await renderInKit(<Owner />);
  type('Color code', 'ff0000');
  expect(submitted).not.toHaveBeenCalled();
  fireEvent.blur(field('Color code'));
  expect(submitted).toHaveBeenCalledExactlyOnceWith('#FF0000');
  expect(field('Color code').value).toBe('#FF0000');
});

// Neither the empty text nor 256 may reach the owner. Then 255 replaces red alone and keeps 200
// and 45.
test('channels count up to 255, and an empty one changes nothing', async () => {
  submitted.mockClear();
  await renderInKit(<Owner />, actions.ui.setColorFormat(ColorFormats.RGB));
  expect(field('Green').value).toBe('200');
  type('Red', '');
  type('Red', '256');
  expect(submitted).not.toHaveBeenCalled();
  type('Red', '255');
  expect(submitted).toHaveBeenCalledExactlyOnceWith('#FFC82D');
});

test.each(['#FF0000', '#E84838', '#1586F8', '#28A854', '#000000', '#FFFFFF', '#7D8289'])(
  '%s is the same after a way over hue, saturation and value',
  (hex) => {
    expect(fromHsv(fromHex(hex)?.hsv ?? { h: 0, s: 0, v: 0 }).hex).toBe(hex);
  },
);
