/*
 * Checks that choosing one thing yields all that is tied to it, through a long chain as well as
 * through groups that hold each other, and within a limit of time.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { PageAlone } from '../testing/page-alone';
import { withGroups } from './groups';

test('whoever chooses a thing has all that is kept together with it, however long the chain', () => {
  const { edited, content } = new PageAlone();
  const LENGTH = 10_000;
  const group = (id: number, ...members: number[]) =>
    new pb.Magnet().setMagnetId(String(id)).setMemberIdsList(members.map(String));
  const chain = Array.from({ length: LENGTH }, (_, at) => group(at + 1, at + 2));
  // Two groups may even hold each other.
  const others = [
    group(20_001, 20_002),
    group(20_002, 20_001, 20_003),
    group(20_003),
    group(20_004),
  ];
  edited.change([...chain, ...others].map((to) => ({ to })));
  const start = performance.now();
  // The last link is chosen, so the walk goes back from group 10000 to group 1. Group 10000 also
  // names 10001, which is not on the page and so is not counted.
  expect(withGroups(content, [String(LENGTH)])).toHaveLength(LENGTH);
  expect(performance.now() - start).toBeLessThan(1500);
  expect([...withGroups(content, ['20003'])].sort()).toEqual(['20001', '20002', '20003']);
  expect(withGroups(content, ['20004'])).toEqual(['20004']);
});
