/*
 * Tries the arrow keys on a radio group of four sizes, of which L is disabled and M is chosen at
 * first. Sizes keeps the choice in state, so a press handler that runs shows up in aria-checked.
 * The helpers read focus, choice and tab stops back from the document.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, expect, test } from 'vitest';
import { ChoiceGroup } from './choice-group';
import { PressArea } from './press-area';

afterEach(cleanup);

const sizes = ['S', 'M', 'L', 'XL'];

function Sizes({ isChosenByPress }: { isChosenByPress?: boolean }) {
  const [chosen, choose] = useState('M');
  return (
    <ChoiceGroup role="radiogroup" isChosenByPress={isChosenByPress}>
      {sizes.map((size) => (
        <PressArea
          key={size}
          role="radio"
          aria-label={size}
          aria-checked={size === chosen}
          disabled={size === 'L'}
          onPress={() => choose(size)}
        />
      ))}
    </ChoiceGroup>
  );
}

const named = (name?: string | null) => screen.getByRole('radio', { name: name ?? '' });
/**
 * Joined, so that a second stop would show, as in "S and M".
 */
const stops = () =>
  sizes.filter((size) => size !== 'L' && named(size).tabIndex === 0).join(' and ');
const chosen = () => screen.getByRole('radio', { checked: true }).ariaLabel;
/** Where the keys lead from the chosen one, and what is chosen then. */
function press(...keys: string[]) {
  named(chosen()).focus();
  // Each key goes to what has the focus by then, so several keys make one path.
  for (const key of keys) fireEvent.keyDown(document.activeElement ?? document, { key });
  return [document.activeElement?.ariaLabel, chosen()];
}

test('the keyboard stops once, and arrows choose what can be chosen', async () => {
  render(<Sizes />);
  expect(stops()).toBe('M');
  // L is passed over.
  expect(press('ArrowRight')).toEqual(['XL', 'XL']);
  expect(press('ArrowDown')).toEqual(['S', 'S']);
  // Up from S wraps round to XL, and left from there leads to M.
  expect(press('ArrowUp', 'ArrowLeft')).toEqual(['M', 'M']);
  expect(press('End')).toEqual(['XL', 'XL']);
  // The tab stop follows in a MutationObserver's callback, after the key has been handled, so this
  // has to wait.
  await expect.poll(stops).toBe('XL');
});

test('where a choice ends the choosing, arrows only lead there', () => {
  render(<Sizes isChosenByPress />);
  expect(press('ArrowRight')).toEqual(['XL', 'M']);
});
