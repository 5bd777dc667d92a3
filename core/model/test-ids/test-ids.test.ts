/*
 * Checks that the texts of the three tables differ from one another, and shows the repeated ones
 * on failure.
 */
import { expect, test } from 'vitest';
import { bottomBarTestIds, toolbarTestIds, topbarTestIds } from './index';

test('no two controls share a test identifier', () => {
  const ids = [toolbarTestIds, bottomBarTestIds, topbarTestIds].flatMap((table) =>
    Object.values(table),
  );
  expect(ids.filter((id, position) => ids.indexOf(id) !== position)).toEqual([]);
});
