/*
 * Tests `InputModal` through its accessible roles: what it refuses, the order of its callbacks,
 * and that the return key hands over the newest text.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { renderInKit } from '../testing';
import { InputModal } from '.';

afterEach(cleanup);

test('an input dialog closes first and then hands over the text as it was typed, once', async () => {
  // Both callbacks write to one list, so their order is checked along with their number.
  const calls: unknown[] = [];
  await renderInKit(
    <InputModal
      title="Name"
      textStart="  "
      onRequestClose={() => calls.push('close')}
      positiveCallback={(text) => calls.push(text)}
    />,
  );
  const input = screen.getByRole('textbox', { name: 'Name' });
  const done = screen.getByRole('button', { name: 'Done' });
  expect(document.activeElement).toBe(input);
  // Two spaces are blank, so neither the button nor the return key may do anything.
  fireEvent.click(done);
  fireEvent.keyDown(input, { key: 'Enter' });
  expect(calls).toEqual([]);

  fireEvent.change(input, { target: { value: '  a' } });
  fireEvent.click(done);
  // The dialog is still mounted here, since `onRequestClose` merely records; the second submission
  // of the same text must be dropped.
  fireEvent.keyDown(input, { key: 'Enter' });
  expect(calls).toEqual(['close', '  a']);
});

test('a name is whole, though its end was not drawn before the return key', async () => {
  const onDone = vi.fn();
  await renderInKit(<InputModal title="Name" positiveCallback={onDone} />);
  const input = screen.getByRole('textbox', { name: 'Name' });
  fireEvent.change(input, { target: { value: 'Garde' } });
  // React batches the updates of one handler, so the component's state still reads `Garde` when
  // the key is pressed. `Garden` can only come from the event itself.
  const endAtOnce = () => {
    fireEvent.change(input, { target: { value: 'Garden' } });
    fireEvent.keyDown(input, { key: 'Enter' });
  };
  // Nothing is drawn between the events of one handler.
  const { container } = render(<form onReset={endAtOnce} />);
  fireEvent.reset(container.firstElementChild ?? container);
  expect(onDone.mock.calls).toEqual([['Garden']]);
});
