import { cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { actions } from '#core';
import { atWork } from '../../testing/at-work';
import { LoginBar } from './login-bar';

afterEach(cleanup);

test.each([
  [1000, true],
  [540, true],
  [300, false],
])('beside a canvas of %d points the invitation has its words: %s', async (width, hasWords) => {
  const { draw } = await atWork(actions.ui.setWindowSize(width, 800));
  draw(<LoginBar />);
  screen.getByRole('button', { name: 'Sign in' });
  expect(screen.queryByText('You’re not signed in') !== null).toBe(hasWords);
});
