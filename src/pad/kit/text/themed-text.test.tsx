/*
 * Checks the computed style of texts in dark mode, both alone and inside another text.
 */
import { cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { actions } from '#core';
import { renderInKit } from '../testing';
import { ThemedText, type ThemedTextProps } from './themed-text';

// The cases all draw the word "text"; one left over from the case before would make `getByText`
// find two and throw.
afterEach(cleanup);

// `#222222` as a single style counts as the default and turns white, while `#222` within a list is
// kept as 34, 34, 34.
test.each<[string, ThemedTextProps, string]>([
  ['without a colour', {}, 'rgb(255, 255, 255)'],
  ['in the default colour', { style: { color: '#222222' } }, 'rgb(255, 255, 255)'],
  ['in another colour', { style: { color: '#FC4747' } }, 'rgb(252, 71, 71)'],
  ['whose list of styles insists', { style: [{}, { color: '#222' }] }, 'rgb(34, 34, 34)'],
  ['that ignores dark mode', { ignoreDarkMode: true }, 'rgb(34, 34, 34)'],
])('in dark mode, a text %s', async (_, props, color) => {
  await renderInKit(<ThemedText {...props} value="text" />, actions.ui.setDarkMode(true));
  expect(getComputedStyle(screen.getByText('text')).color).toBe(color);
});

test('a text inside another goes on in its style', async () => {
  await renderInKit(
    <ThemedText value="Read the " style={{ fontSize: 16, color: '#FC4747' }}>
      <ThemedText value="terms" style={{ fontWeight: '600' }} />
    </ThemedText>,
    actions.ui.setDarkMode(true),
  );
  // The inner text names neither size nor colour. Without the paragraph context it would get the
  // base size of 10 and white.
  const { fontSize, color } = getComputedStyle(screen.getByText('terms'));
  expect([fontSize, color]).toEqual(['16px', 'rgb(252, 71, 71)']);
});
