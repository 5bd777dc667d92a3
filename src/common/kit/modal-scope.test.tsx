import { fireEvent, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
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
  leave();
  rerender(draw(true));
  leave();
  expect([onPage.mock.calls.length, onCoveredPage.mock.calls.length]).toEqual([1, 1]);
});
