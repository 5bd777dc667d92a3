/*
 * Mounts owners with FastModal, opens boxes with showFastModal, and reads the page to see what the
 * stack draws. The stack lives in module state that the tests share, so each mounts its own tree
 * with renderInKit, and afterEach unmounts it before the next. Text under the test id modal stands
 * for an open modal, and its place in the document for its place on the stack.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { Animated, Text } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { Button } from '../press';
import { renderInKit } from '../testing';
import { FastModal, type FastModalHandle, hideModals, showFastModal } from '.';

afterEach(cleanup);

const shown = () => screen.queryAllByTestId('modal').map(({ textContent }) => textContent);
const Named = ({ name }: { name: string }) => <Text testID="modal">{name}</Text>;
const modals = (visible: { one?: boolean; two?: boolean }, name = 'one') => (
  <>
    <FastModal visible={visible.one}>
      <Named name={name} />
    </FastModal>
    <FastModal visible={visible.two}>
      <Named name="two" />
    </FastModal>
  </>
);

test('modals lie in the order in which they were opened, also those visible from the start', async () => {
  const { rerender } = await renderInKit(modals({ two: true }));
  expect(shown()).toEqual(['two']);
  rerender(modals({ one: true, two: true }));
  expect(shown()).toEqual(['two', 'one']);
  rerender(modals({ one: true }));
  // The second modal left the stack in the render before, so it is appended again and now comes
  // last. The first never left, so its entry is replaced where it is and the new text stays first.
  rerender(modals({ one: true, two: true }, 'one, changed'));
  expect(shown()).toEqual(['one, changed', 'two']);
  rerender(null);
  expect(shown()).toEqual([]);

  rerender(modals({ one: true }));
  expect(shown()).toEqual(['one']);
  act(hideModals);
  expect(shown()).toEqual([]);
});

test('a changed flag asks to close, once and also while the modal is hidden', async () => {
  const onRequestClose = vi.fn();
  // Each call builds a new object, so the second render with 'one' brings another reference with
  // equal content, which must not count as a change.
  const flagged = (board: string) => (
    <FastModal visible={false} effectFlag={{ board }} onRequestClose={onRequestClose} />
  );
  const { rerender } = await renderInKit(flagged('one'));
  rerender(flagged('one'));
  expect(onRequestClose).not.toHaveBeenCalled();
  rerender(flagged('two'));
  expect(onRequestClose).toHaveBeenCalledOnce();
});

test('Escape closes the uppermost modal, and the focus goes back to where it was', async () => {
  await renderInKit(<Button text="Open" />);
  const opener = screen.getByRole('button', { name: 'Open' });
  opener.focus();
  const content = (name: string) => () => <Button text={name} />;
  act(() => showFastModal(content('lower')));
  screen.getByRole('button', { name: 'lower' }).focus();
  act(() => showFastModal(content('upper')));
  screen.getByRole('button', { name: 'upper' }).focus();

  // The key goes to the document, not to a button, so the stack alone decides which modal answers:
  // first the upper one, then the lower.
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(screen.queryByText('upper')).toBeNull();
  expect(document.activeElement?.textContent).toBe('lower');
  fireEvent.keyDown(document, { key: 'Escape' });
  expect(document.activeElement).toBe(opener);
});

test('a box tells whether it is open, and closes once', async () => {
  const onVisibleListener = vi.fn();
  let box: FastModalHandle | undefined;
  const content = (handle: FastModalHandle) => {
    box = handle;
    return <Named name="box" />;
  };
  // Nothing draws the stack yet, so the request is dropped and content is never called.
  showFastModal(content);
  expect(box).toBeUndefined();
  await renderInKit(null);
  act(() => showFastModal(content, { onVisibleListener }));
  expect(onVisibleListener).toHaveBeenLastCalledWith(true);
  act(() => expect(box?.hide()).toBe(true));
  expect(box?.hide()).toBe(false);
  expect(onVisibleListener).toHaveBeenLastCalledWith(false);
  expect(shown()).toEqual([]);
});

test('what is on its way out does nothing more', async () => {
  const isInert = () => screen.getByTestId('modal').closest('[inert]') !== null;
  // In tests all movements end at once, and these are to be seen on their way.
  const standStill = { start() {}, stop() {}, reset() {} };
  // The stub never reports an end, so the removal that waits for it doesn't happen and a leaving
  // modal can still be found.
  const spring = vi.spyOn(Animated, 'spring').mockReturnValue(standStill);
  // The child goes away together with visible, yet the leaving modal still shows it, because
  // FastModal keeps the children of its last visible render.
  const modal = (visible: boolean) => (
    <FastModal visible={visible} animationType="slide">
      {visible && <Named name="one" />}
    </FastModal>
  );
  const { rerender } = await renderInKit(modal(true));
  expect(isInert()).toBe(false);
  rerender(modal(false));
  expect(isInert()).toBe(true);
  rerender(modal(true));
  expect(isInert()).toBe(false);
  // Closing redraws only an entry that is still on the stack, so hiding the owner afterwards must
  // not bring the modal back.
  act(hideModals);
  rerender(modal(false));
  expect(shown()).toEqual([]);

  let box: FastModalHandle | undefined;
  const content = (handle: FastModalHandle) => {
    box = handle;
    return <Named name="box" />;
  };
  act(() => showFastModal(content, { animationType: 'fade' }));
  expect(isInert()).toBe(false);
  act(() => void box?.hide());
  expect(isInert()).toBe(true);
  spring.mockRestore();
});
