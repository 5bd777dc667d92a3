/*
 * Changes one object several times and takes changes back out of turn, to see that an undo touches
 * only what its own change had altered. `make` applies a change and returns its undo, which works
 * on the page as it is when called.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { PageContent } from './page-content';
import { reverseOf } from './reverse';
import { stepsFor } from './steps-for';

const note = (text: string, color: string, x: number) =>
  new pb.Magnet()
    .setMagnetId('1')
    .setPositionX(x)
    .setPostIt(new pb.PostIt().setText(new pb.Text().setContent(text)).setBackgroundColor(color));

test('undo sets back what one has changed oneself, not what others did since', () => {
  const page = new PageContent();
  const make = (from: pb.Magnet | undefined, to: pb.Magnet | undefined) => {
    const steps = stepsFor([{ from, to }]);
    // Asked for before the steps are applied, while the page still holds the values to go back to.
    const reverse = reverseOf(steps, page);
    for (const step of steps) page.apply(step);
    return () => {
      for (const step of reverse(page)) page.apply(step);
      return page.get('1')?.content;
    };
  };
  make(undefined, note('first', 'yellow', 0));
  const undoMove = make(note('first', 'yellow', 0), note('first', 'yellow', 50));
  const undoColor = make(note('first', 'yellow', 50), note('first', 'blue', 50));
  make(note('first', 'blue', 50), note('by somebody else', 'blue', 50));
  expect(undoColor()).toEqual(note('by somebody else', 'yellow', 50));
  expect(undoMove()).toEqual(note('by somebody else', 'yellow', 0));

  // Undoing the move of an object that was deleted since does not bring it back.
  const undoSecondMove = make(note('', '', 0), note('', '', 9));
  make(note('', '', 9), undefined);
  expect(undoSecondMove()).toBeUndefined();
});
