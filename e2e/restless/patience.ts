const pause = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));

/** On a busy machine, time alone is no sign that nothing more comes. */
const LEAST_READS = 4;

/** Reads again until the value is as it should be, or time is up; what was read last counts. */
export async function readUntil<Value>(
  read: () => Promise<Value>,
  isRight: (value: Value, before: Value | undefined) => boolean,
  patience = 10_000,
): Promise<Value> {
  const end = Date.now() + patience;
  let before: Value | undefined;
  for (let reads = 1; ; reads += 1) {
    const value = await read();
    const isOver = reads >= LEAST_READS && Date.now() > end;
    if (isOver || isRight(value, before)) return value;
    before = value;
    await pause(400);
  }
}

/** Gives up on what a page that hangs would never answer. */
export const within = <Value>(time: number, work: Promise<Value>): Promise<Value> =>
  Promise.race([
    work,
    pause(time).then(() => Promise.reject(new Error(`nothing happens for ${time / 1000} s`))),
  ]);
