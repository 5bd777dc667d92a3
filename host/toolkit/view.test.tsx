/*
 * Presses the mouse on a view and expects exactly one call, whichever of the two listeners it was
 * given.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { View } from './view';

test.each(['onTouchStart', 'onMouseDown'])('a view hears of a mouse by %s', (listener) => {
  const onPress = vi.fn();
  render(<View testID={listener} {...{ [listener]: onPress }} />);
  fireEvent.mouseDown(screen.getByTestId(listener));
  expect(onPress).toHaveBeenCalledOnce();
});
