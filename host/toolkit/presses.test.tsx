/*
 * Lets a pointer go down on one button and the click land on another, then looks at whose handler
 * ran.
 */
import { cleanup, createEvent, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { keepPresses } from './presses';

keepPresses();
afterEach(cleanup);

const goAway = (button: HTMLElement) => button.parentElement?.setAttribute('inert', '');
const hide = (button: HTMLElement) => {
  // An own property shadows the method for this button alone, so the other still counts as drawn.
  button.checkVisibility = () => false;
};

test.each<[string, (button: HTMLElement) => unknown, string[]]>([
  ['is for what it began on', () => {}, ['begun on']],
  ['does nothing once that is on its way out', goAway, []],
  ['is for what the browser says once that is hidden', hide, ['below']],
])('a press that ends on something else %s', (_, meanwhile, expected) => {
  const pressed: string[] = [];
  render(
    <>
      <div>
        <button type="button" onClick={() => pressed.push('begun on')} />
      </div>
      <button type="button" onClick={() => pressed.push('below')} />
    </>,
  );
  const [begunOn, below] = screen.getAllByRole('button') as [HTMLElement, HTMLElement];
  fireEvent.pointerDown(begunOn);
  meanwhile(begunOn);
  // A detail of 0 would pass for a key press, which keepPresses leaves alone, and the first case
  // would get "below".
  fireEvent(below, createEvent.click(below, { detail: 1 }));
  expect(pressed).toEqual(expected);
});
