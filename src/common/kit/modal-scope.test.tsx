/*
 * Checks who answers the Escape key and where the focus goes while a `ModalScope` is open. Keys
 * are fired by hand, on the document or on what has the focus, and the outcome is read from the
 * `onEscape` mocks and from `document.activeElement`.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useFocusKeeper } from './focus-keeper';
import { ModalScope } from './modal-scope';

test('Escape closes what was opened last, unless a page has covered it', () => {
  const [onPage, onCoveredPage] = [vi.fn(), vi.fn()];
  const draw = (isCovered: boolean) => (
    <>
      <ModalScope onEscape={onPage}>{null}</ModalScope>
      <div inert={isCovered}>
        <ModalScope onEscape={onCoveredPage}>{null}</ModalScope>
      </div>
    </>
  );
  const { rerender } = render(draw(false));
  const leave = () => fireEvent.keyDown(document, { key: 'Escape' });
  // Both scopes are open here, so the one mounted last answers. Once its surroundings are inert,
  // the next Escape goes to `onPage`: one call each.
  leave();
  rerender(draw(true));
  leave();
  expect([onPage.mock.calls.length, onCoveredPage.mock.calls.length]).toEqual([1, 1]);
});

test('Escape first ends the writing of a long text, and only then closes what it is written in', () => {
  const close = vi.fn();
  render(
    <ModalScope onEscape={close}>
      <textarea />
    </ModalScope>,
  );
  const field = screen.getByRole('textbox');
  // Looked up anew at each press: the first Escape starts at the textarea and blurs it, the second
  // at the body.
  const leave = () => fireEvent.keyDown(document.activeElement ?? document, { key: 'Escape' });
  // An empty field would let the first Escape close at once.
  fireEvent.change(field, { target: { value: 'It jumps when I turn the tablet.' } });
  field.focus();
  leave();
  expect(close).not.toHaveBeenCalled();
  leave();
  expect(close).toHaveBeenCalledOnce();
});

function Page() {
  useFocusKeeper();
  return (
    <ModalScope>
      <div role="dialog" tabIndex={-1}>
        <button type="button" aria-label="Change" />
      </div>
    </ModalScope>
  );
}

test('an open dialog keeps the focus when what had it is gone, or a key ended the writing', async () => {
  render(<Page />);
  const button = screen.getByRole('button');
  const press = () => fireEvent.pointerDown(button);
  const pressReturn = () => fireEvent.keyDown(button, { key: 'Enter' });
  for (const act of [press, pressReturn]) {
    // Also fetches the focus back from the dialog, where the first round has left it.
    button.focus();
    act();
    button.blur();
    expect(document.activeElement).toBe(document.body);
    await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('dialog')));
  }
});
