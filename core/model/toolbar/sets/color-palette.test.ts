/*
 * Pins down how a palette is read from stored settings, how its slots are filled and emptied, and
 * which palette a toolbar mode gets. Palettes are immutable, so the tests can share the default
 * one: each change comes back as a new palette.
 */
import { expect, it } from 'vitest';
import { laserColors } from '../colors';
import { ColorPalette } from './color-palette';
import { getDefaultNormalBrush } from './default-brushes';
import { defaultColorPalette } from './default-sets';

const [red, green, blue] = ['#ff0000', '#00ff00', '#0000ff'];

it.each<[string, number[] | undefined, number[]]>([
  ['no slots', undefined, [0, 1, 2]],
  ['fitting slots', [0, 4, 14], [0, 4, 14]],
  ['slots out of order', [0, 4, 2], [0, 1, 2]],
  ['a slot too many', [0, 1, 2, 3], [0, 1, 2]],
  ['a slot that is none', [0, 1, 15], [0, 1, 2]],
])('takes stored colours with %s', (_, slots, expected) => {
  // 'red' is no hex value and drops out, so four entries leave three colours, and slots are
  // matched against those three. That is why four slots are one too many and give way to 0, 1, 2.
  const palette = ColorPalette.fromUserPreference([red.toUpperCase(), 'red', green, blue], slots);
  expect(palette?.toSlots()).toEqual(expected);
  expect(palette?.toColors()).toEqual([red, green, blue]);
});

it('fills and empties the slots that it has', () => {
  // Slots run from 0 to 14, so 15 is just past the end.
  expect(defaultColorPalette.makeUpdated(15, red)).toBeUndefined();
  expect(defaultColorPalette.makeUpdated(0.5, red)).toBeUndefined();
  expect(defaultColorPalette.makeUpdated(2)?.toSlots()).not.toContain(2);
  // Still full, because emptying slot 2 above changed a copy.
  expect(defaultColorPalette.full).toBe(true);

  // Red goes to slot 3 and green to slot 1; colours are listed by slot, so green comes first.
  const palette = ColorPalette.fromColorsAndSlots([red, green], [3, 1]);
  expect(palette.toColors()).toEqual([green, red]);
  expect(palette.indexOf(green)).toBe(1);
});

it('offers what the thing in hand can be coloured with', () => {
  const colorsOf = (mode: Parameters<typeof ColorPalette.fromMode>[0]) =>
    ColorPalette.fromMode(mode, defaultColorPalette);
  const laser = colorsOf({ type: 'brush', brush: getDefaultNormalBrush('laser') });
  expect([laser?.toColors(), laser?.full]).toEqual([laserColors, true]);
  expect(colorsOf({ type: 'tool', tool: { type: 'line' } })).toBe(defaultColorPalette);
  expect(colorsOf({ type: 'tool', tool: { type: 'hand' } })).toBeUndefined();
});
