/*
 * Holds two separate implementations of `nameOfColor` to the same answers.
 */
import { afterEach, expect, test } from 'vitest';
import { defaultDiyBrushColorList } from '#core';
import { nameOfColor as nameInMenu } from '../../../../host/canvas/selection/menu/color-names';
import { loadTexts } from '../../i18n/testing';
import { nameOfColor } from './color-names';

afterEach(() => document.documentElement.removeAttribute('lang'));

test('a color is called the same in the toolbar and in the menu of the canvas', async () => {
  await loadTexts();
  // The added colour has no name, so both must fall back to its code in upper case, `#123ABC`.
  const colors = [...defaultDiyBrushColorList.map(({ name }) => name), '#123abc'];
  for (const color of colors) expect(nameInMenu(color)).toBe(nameOfColor(color));
  expect(nameInMenu('#e84838')).toBe('Red');
  // The menu has to follow a language that changes after its first answer.
  document.documentElement.lang = 'zh-CN';
  expect(nameInMenu('#e84838')).toBe('红色');
});
