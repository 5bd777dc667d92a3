/*
 * Checks the four helpers that order or share asynchronous work: `inTurn`, `askOnce`, `oneAtATime`
 * and `onlyNewest`. Each test begins named work through `heldBack`, settles it by its place in
 * `begun`, and reads from `names` what has really started.
 */
import { expect, test } from 'vitest';
import { askOnce, forgetQuestions } from './ask-once';
import { forgetTurns, inTurn } from './in-turn';
import { oneAtATime } from './one-at-a-time';
import { onlyNewest } from './only-newest';

/** Work whose answers the test holds back, in the order in which it was begun. */
function heldBack() {
  const begun: { name: string; answer: () => void; refuse: () => void }[] = [];
  const work = (name: string) => () =>
    new Promise<string>((resolve, reject) =>
      begun.push({ name, answer: () => resolve(name), refuse: () => reject(new Error(name)) }),
    );
  return { begun, work, names: () => begun.map(({ name }) => name).join() };
}

/**
 * A timer fires only after the promise reactions already due, so work that was waiting has begun
 * by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

test('changes of one thing wait for each other, those of others do not', async () => {
  const { begun, work, names } = heldBack();
  const first = inTurn('name', work('first')).catch((error: Error) => `not ${error.message}`);
  const second = inTurn('name', work('second'));
  const third = inTurn('name', work('third'));
  inTurn('picture', work('other'));
  expect(names()).toBe('first,other');
  // A failure must pass the turn on just as a success does.
  begun[0]?.refuse();
  expect(await first).toBe('not first');
  await settled();
  expect(names()).toBe('first,other,second');
  // Places follow the order of beginning: `other` took place 1, so `second` is at 2 and `third` at
  // 3.
  begun[2]?.answer();
  expect(await second).toBe('second');
  await settled();
  begun[3]?.answer();
  expect(await third).toBe('third');
  // With nothing left in the queue, work begins within the call, so no waiting is needed before
  // the names are read.
  inTurn('name', work('later'));
  expect(names()).toBe('first,other,second,third,later');
});

test('what was begun for a user goes with the user, and holds up nobody else', async () => {
  const { begun, work, names } = heldBack();
  inTurn('title', work('first'));
  const waiting = inTurn('title', work('second'));
  askOnce('title', work('question'));
  forgetTurns();
  forgetQuestions();
  inTurn('title', work('of the next user'));
  askOnce('title', work('question of the next user'));
  // Ending the first work gives `second` its turn, but the turns were forgotten meanwhile, so it
  // is rejected and never begins.
  begun[0]?.answer();
  await expect(waiting).rejects.toMatchObject({ isNotAuthenticated: true });
  expect(names()).toBe('first,question,of the next user,question of the next user');
});

test('work is not begun again while it goes on', async () => {
  const { begun, work, names } = heldBack();
  const states: boolean[] = [];
  const start = oneAtATime((isBusy) => states.push(isBusy));
  // Work that returns no promise hands back its value and reports no busy state, which is why
  // `states` starts with `first`.
  expect(start(() => 'at once')).toBe('at once');
  const first = start(work('first'));
  expect(start(work('second'))).toBeUndefined();
  begun[0]?.refuse();
  await expect(first).rejects.toThrow('first');
  start(work('third'));
  expect(names()).toBe('first,third');
  expect(states).toEqual([true, false, true]);
});

test('one question has one answer for all who ask it meanwhile', async () => {
  const { begun, work, names } = heldBack();
  const both = Promise.all([askOnce('who', work('first')), askOnce('who', work('second'))]);
  begun[0]?.answer();
  expect(await both).toEqual(['first', 'first']);
  const failing = askOnce('who', work('third'));
  begun[1]?.refuse();
  await expect(failing).rejects.toThrow('third');
  // The failed question was removed when it settled, so asking again begins new work.
  askOnce('who', work('fourth'));
  expect(names()).toBe('first,third,fourth');
});

test('of several questions, only the answer to the newest counts', () => {
  const ask = onlyNewest();
  const first = ask();
  // The check is made anew at each call: `first` is true here and false once another question is
  // asked.
  expect(first()).toBe(true);
  const second = ask();
  expect([first(), second()]).toEqual([false, true]);
});
