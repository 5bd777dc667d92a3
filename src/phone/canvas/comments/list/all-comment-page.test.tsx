/*
 * Draws the list with an empty store and checks that it speaks of missing comments only once
 * loading is done.
 */
import { act, screen } from '@testing-library/react';
import { createElement } from 'react';
import { expect, test } from 'vitest';
import { actions } from '#core';
import { installPhone, startPages, withState } from '../../../testing/phone';

await installPhone();
await startPages();
const { allCommentPage } = await import('./all-comment-page');

test('without a connection nobody is told that there are no comments', () => {
  const { store, draw } = withState();
  draw(createElement(allCommentPage.component as () => React.ReactNode));
  const isEmpty = () => screen.queryByText(/There are no comments yet/) !== null;
  expect(isEmpty()).toBe(false);
  // Nothing but the loaded flag changes here. Running it inside act applies the new drawing before
  // the text is looked up again.
  act(() => void store.dispatch(actions.ui.setAttachmentsLoaded(true)));
  expect(isEmpty()).toBe(true);
});
