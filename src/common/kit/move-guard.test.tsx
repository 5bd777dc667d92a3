/*
 * Renders a `MovingList` in one order, then in another, and reads which things are covered by a
 * `MoveGuard` just before and just after the 400 ms of `SETTLING`.
 */
import { act, cleanup, render, screen } from '@testing-library/react';
import { View } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { MoveGuard, MovingList } from '.';

vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
afterEach(cleanup);

const list = (ids: string) => (
  <MovingList ids={[...ids]}>
    {[...ids].map((id) => (
      <View key={id} testID={id}>
        <MoveGuard id={id} />
      </View>
    ))}
  </MovingList>
);
/**
 * A guard that isn't needed renders nothing, so a view with a child is one that is guarded.
 */
const guarded = () =>
  screen
    .queryAllByTestId(/./)
    .filter((view) => view.childElementCount > 0)
    .map((view) => view.dataset.testid)
    .join('');
const wait = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));

// Places are compared only as far as the old list went: from `abc` to `dabc`, d, a and b stand
// where something else was, while c has a place that was empty.
test.each([
  { what: 'something new comes first', before: 'abc', after: 'dabc', taken: 'dab' },
  { what: 'something new comes last', before: 'abc', after: 'abcd', taken: '' },
  { what: 'the second goes to the front', before: 'abc', after: 'bac', taken: 'ba' },
  { what: 'the first goes', before: 'abc', after: 'bc', taken: 'bc' },
  { what: 'there was nothing', before: '', after: 'abc', taken: '' },
])('for a moment, taps are kept from what stands elsewhere once $what', (row) => {
  const { rerender } = render(list(row.before));
  rerender(list(row.after));
  wait(390);
  expect(guarded()).toBe(row.taken);
  wait(10);
  expect(guarded()).toBe('');
});
