/*
 * Covers a change of `inset` during scrolling: the effect's cleanup cancels the pending timer, so
 * it has to hide the mark itself.
 */
import { cleanup, fireEvent, render } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { ScrollMark } from './scroll-mark';

afterEach(cleanup);

test('the mark goes away though the list is laid out anew while it moves', () => {
  const list = document.createElement('div');
  // Makes the content taller than the list; otherwise `moves` would be "false" from the first
  // scroll.
  Object.defineProperty(list, 'scrollHeight', { value: 900 });
  const of = { current: list };
  const { container, rerender } = render(<ScrollMark of={of} inset={{ top: 0 }} />);
  const mark = container.firstChild as HTMLElement;
  fireEvent.scroll(list);
  expect(mark.dataset.moves).toBe('true');
  rerender(<ScrollMark of={of} inset={{ top: 48 }} />);
  expect(mark.dataset.moves).toBe('false');
});
