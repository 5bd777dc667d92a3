/*
 * Follows a style that is used and one that isn't through to the rules in the web sheet.
 */
import { render } from '@testing-library/react';
import { StyleSheet, View } from 'react-native';
import { StyleSheet as WebStyleSheet } from 'react-native-web';
import { expect, test } from 'vitest';

test('styles are made when a view has them, and for good', () => {
  const styles = StyleSheet.create({ shown: { height: 1234 }, unseen: { height: 4321 } });
  const rules = () => WebStyleSheet.getSheet().textContent;
  expect(rules()).not.toContain('1234px');
  const { container } = render(<View style={[styles.shown, { width: 1 }]} />);
  expect(rules()).toContain('1234px');
  expect(rules()).not.toContain('4321px');
  expect(container.querySelector('[class]')?.getAttribute('style')).toBe('width: 1px;');
  expect(styles.shown).toBe(styles.shown);
  // Spreading reads each getter and so makes the unseen style too; this has to come after the
  // check for 4321px.
  expect(Object.keys({ ...styles })).toEqual(['shown', 'unseen']);
});
