/** Milliseconds between two frames. */
const FRAME = 17;
/** After so many milliseconds of restlessness it doesn't matter any more. */
const PATIENCE = 10_000;

/** Only while nothing moves on the screen is there more time left than until the next frame. */
export async function whenStill(): Promise<void> {
  const end = Date.now() + PATIENCE;
  while (Date.now() < end && (await spareTime()) < FRAME);
}

const spareTime = () =>
  new Promise<number>((resolve) => {
    // Not every engine knows it.
    if (typeof requestIdleCallback === 'undefined') setTimeout(resolve, FRAME, FRAME);
    else requestIdleCallback((deadline) => resolve(deadline.timeRemaining()));
  });
