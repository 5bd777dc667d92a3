/*
 * Checks how colours are read and compared, and how themes fill in values they lack.
 */
import { expect, test } from 'vitest';
import { isLightColor, isReadable, parseColor, toHex } from './color';
import { themes } from './tokens';

// In the short form each digit is doubled: the 9 of `#2229` becomes 0x99, and 153 / 255 is 0.6.
test.each([
  ['#222', '#222222', 1],
  ['#2229', '#222222', 0.6],
  ['#0003', '#000000', 0.2],
  ['#405eff', '#405EFF', 1],
  ['rgb(12, 200, 45)', '#0CC82D', 1],
])('%s is %s at opacity %s', (text, hex, alpha) => {
  const color = parseColor(text);
  expect(color && toHex(color)).toBe(hex);
  expect(color?.alpha).toBeCloseTo(alpha);
});

test('colours that cannot be read are no colours', () => {
  expect(parseColor('#12')).toBeUndefined();
  // An unreadable colour gives a contrast of 1, which is below the limit of 1.2.
  expect(isReadable('#12', '#FFF')).toBe(false);
});

// White on `#F1F1F1` has a contrast of about 1.13: too little alone, but more than the 1 it has on
// the white alternative.
test('boards are light or dark, and colours stand out from their ground or not', () => {
  expect(['#F7F7F7', '#18191A', '#3E4046'].map(isLightColor)).toEqual([true, false, false]);
  expect(isReadable('#FFFFFF', '#FFFFFF')).toBe(false);
  expect(isReadable('#FFFFFF', '#F1F1F1')).toBe(false);
  expect(isReadable('#FFFFFF', '#F1F1F1', '#FFFFFF')).toBe(true);
});

// `fill_1` has a third value for "context"; `fill_2` and `basic` have only two, so `resolve` falls
// back to the first.
test('a theme without a value of its own takes the light one', () => {
  const { themeColors, themeStyles } = themes.context;
  expect([themeColors.fill_1, themeColors.fill_2]).toEqual(['#FFFFFF', '#727272']);
  expect(themeStyles.panel).toMatchObject({ backgroundColor: '#222', borderColor: '#444' });
  expect(themeStyles.basic).toEqual(themes.light.themeStyles.basic);
});
