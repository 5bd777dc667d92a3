/*
 * Renders the real view over a real store, with one sticker that can be drawn and one that can't.
 * It follows the broken one through its failure, the report and its return after an update.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { PageContent } from '#drawing';
import { onGround } from './footing';
import { type Marker, STICKER } from './marker';
import { Markers } from './markers';
import { MarkersView } from './markers-view';
import { Outlook } from './outlook';

/**
 * The message is of unknown type so that a test can pass an object where the view expects text.
 */
const sticker = (id: string, message: unknown): Marker => ({
  id,
  subject: { type: STICKER, message: message as string, creatorName: id, isOwn: false },
  footing: onGround([0, 0]),
});

test('a marker that cannot be drawn is missing until it changes, and all others stay', () => {
  // React logs errors that a boundary catches, which would clutter the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const report = vi.fn();
  vi.stubGlobal('reportError', report);
  const markers = new Markers(() => {});
  markers.enter({ boardId: 'board', pageId: 'page', content: new PageContent() });
  // Both kinds are hidden at first, so without this no pin would be rendered at all.
  markers.sift((filter) => filter.show(false, true));
  markers.load([sticker('Maya', '👍'), sticker('Sam', { no: 'text' })]);
  render(<MarkersView markers={markers} outlook={new Outlook()} />);
  const shown = () => screen.getAllByRole('button').map((button) => button.ariaLabel);
  expect(shown()).toEqual(['👍 from Maya']);
  expect(report).toHaveBeenCalledOnce();

  // The update puts a new object in place of Sam's marker, which makes its boundary try again.
  act(() => markers.update([sticker('Sam', '🎉')]));
  expect(shown()).toEqual(['👍 from Maya', '🎉 from Sam']);
  vi.unstubAllGlobals();
});
