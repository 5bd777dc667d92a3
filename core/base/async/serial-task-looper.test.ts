/*
 * Checks the order in which the looper begins queued parts, and what cancelling or failing does to
 * that order. Each test gets its own looper and a task class whose queued part stays open until
 * `end` is called with its name. `begun` records the parts that got their turn, so it shows both
 * the order and who is still waiting.
 */
import { expect, test } from 'vitest';
import { CancelableTask, type TaskPriorities } from './cancelable-task';
import { SerialTaskLooper } from './serial-task-looper';

/** Lets promises that are ready go on. */
const settle = () => new Promise((resolve) => setTimeout(resolve));

function setUp() {
  const looper = new SerialTaskLooper();
  const begun: string[] = [];
  // Filled when a part begins; ending a name that has not begun does nothing.
  const finish = new Map<string, () => void>();

  class QueuedTask extends CancelableTask<string> {
    readonly name: string;

    constructor(name: string, priority: TaskPriorities = 'normal') {
      super();
      this.name = name;
      this.priority = priority;
    }

    override onRun() {
      return looper.queue(this);
    }

    override onQueue() {
      begun.push(this.name);
      return new Promise<string>((resolve) => finish.set(this.name, () => resolve(this.name)));
    }
  }
  const end = async (name: string) => {
    finish.get(name)?.();
    // The looper takes its next entry only after several promise steps, which this pause lets run.
    await settle();
  };
  return { looper, begun, end, QueuedTask };
}

test('one task at a time, urgent ones before those that wait', async () => {
  const { begun, end, QueuedTask } = setUp();
  const first = new QueuedTask('a').run();
  new QueuedTask('b').run();
  new QueuedTask('c', 'ASAP').run();
  await settle();
  // `c` is urgent but doesn't interrupt `a`; it only overtakes `b`, which arrived earlier.
  expect(begun).toEqual(['a']);
  await end('a');
  expect(await first).toBe('a');
  expect(begun).toEqual(['a', 'c']);
  await end('c');
  expect(begun).toEqual(['a', 'c', 'b']);
});

test('a task cancelled while it waits fails at once and is passed over', async () => {
  const { begun, end, QueuedTask } = setUp();
  new QueuedTask('a').run();
  const waiting = new QueuedTask('b');
  const run = waiting.run();
  new QueuedTask('c').run();
  waiting.cancel();
  await expect(run).rejects.toMatchObject({ message: 'Canceled', isCanceled: true });
  await end('a');
  expect(begun).toEqual(['a', 'c']);
});

test('after everything was cancelled, the old task no longer frees the place of a new one', async () => {
  const { looper, begun, end, QueuedTask } = setUp();
  const runs = [new QueuedTask('a').run(), new QueuedTask('b').run()];
  looper.cancel();
  for (const run of runs) await expect(run).rejects.toMatchObject({ isCanceled: true });
  new QueuedTask('c').run();
  new QueuedTask('d').run();
  // The part of `a` completes although its run was cancelled. By now `c` holds the place, so `d`
  // must not begin yet.
  await end('a');
  expect(begun).toEqual(['a', 'c']);
  await end('c');
  expect(begun).toEqual(['a', 'c', 'd']);
});

test('a queued part that fails leaves the queue going', async () => {
  const { looper, begun, QueuedTask } = setUp();
  // The plain task has no queued part of its own, so its turn ends in an error.
  const broken = looper.queue(new CancelableTask());
  new QueuedTask('a').run();
  await expect(broken).rejects.toThrow('Task-onQueue: Need implement!');
  await settle();
  expect(begun).toEqual(['a']);
});
