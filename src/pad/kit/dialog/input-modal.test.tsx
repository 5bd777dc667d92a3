import { cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { renderInKit } from '../testing';
import { InputModal } from '.';

afterEach(cleanup);

test('an input dialog closes first and then hands over the text as it was typed, once', async () => {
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
  fireEvent.click(done);
  fireEvent.keyDown(input, { key: 'Enter' });
  expect(calls).toEqual([]);

  fireEvent.change(input, { target: { value: '  a' } });
  fireEvent.click(done);
  fireEvent.keyDown(input, { key: 'Enter' });
  expect(calls).toEqual(['close', '  a']);
});
