/*
 * Checks how threads are divided into sections, and how they are counted, with four threads on two
 * existing pages and a missing one.
 */
import { expect, test } from 'vitest';
import { mockPage, ThreadAnnotation, threadFilterState } from '#core';
import { installPhone } from '../testing/phone';

await installPhone();
const { ALL_PAGES, threadPanelData } = await import('./threads');

const { All, Unread, Unresolved } = threadFilterState;
/**
 * Built on the prototype without running the constructor, so what the class derives still works.
 * With no read record, these threads all count as unread.
 */
const thread = (id: string, pageId: string, resolved = false): ThreadAnnotation =>
  Object.assign(Object.create(ThreadAnnotation.prototype), {
    id,
    pageId,
    resolved,
    comments: [],
    readRecord: null,
  });

const pages = ['1', '2'].map((pageId) => ({ ...mockPage, pageId }));
/**
 * Only b is resolved, and d lies on page x, which isn't among the pages.
 */
const annotations = [thread('a', '1'), thread('b', '1', true), thread('c', '2'), thread('d', 'x')];

test.each([
  [All, '1', 'current a,b other c unattached d'],
  [Unresolved, '1', 'current a other c unattached d'],
  [Unread, '2', 'current c other a,b unattached d'],
  [All, '3', 'other a,b,c unattached d'],
  [All, ALL_PAGES, 'current a,b,c,d other a,b,c,d unattached d'],
])('filter %s on page %s lists %s', (filterIndex, pageId, listed) => {
  const { dataSource } = threadPanelData(annotations, filterIndex, pages, pageId);
  const sections = dataSource.map(({ key, data }) => `${key} ${data.map(({ id }) => id)}`);
  expect(sections.join(' ')).toBe(listed);
});

test('the numbers are those of the page, whatever is filtered', () => {
  // Page 1 has a and b, of which b is resolved: one unresolved, two unread, two in all.
  const { unResolvedNum, unReadNum, allNum } = threadPanelData(annotations, Unread, pages, '1');
  expect([unResolvedNum, unReadNum, allNum]).toEqual([1, 2, 2]);
});
