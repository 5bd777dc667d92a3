/*
 * Draws the sign-in bar over a store prepared by atWork, and checks when its words have room and
 * when the bar gives way to an open marker.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { actions, annotationType } from '#core';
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

// Object.values takes in each kind of annotation, so a kind added later is tested without a change
// here.
test.each(Object.values(annotationType))(
  'it covers nothing that is open beside a marker of kind %s',
  async (kind) => {
    const place = { worldX: 1, worldY: 2, magnetId: '0', offsetX: 0, offsetY: 0 };
    const { draw, store } = await atWork(
      actions.ui.setSidePanelVisible(true),
      actions.annotation.setActivePosition(kind, place),
    );
    draw(<LoginBar />);
    expect(screen.queryByRole('button')).toBeNull();
    // The position stays set, so the closing of the panel alone has to bring the bar back.
    act(() => void store.dispatch(actions.ui.setSidePanelVisible(false)));
    screen.getByRole('button', { name: 'Sign in' });
  },
);
