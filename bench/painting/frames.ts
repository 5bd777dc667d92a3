/** How long frames took, in milliseconds. */
export interface FrameTimes {
  /** The page's own work: its script, and what the browser does on the same thread to show it. */
  readonly work: readonly number[];
  /** From one frame to the next. */
  readonly intervals: readonly number[];
}

/** Calls a step in each of so many frames. */
export function measureFrames(count: number, step: (frame: number) => void): Promise<FrameTimes> {
  const work: number[] = [];
  const intervals: number[] = [];
  const afterFrame = new MessageChannel();
  let begun = 0;
  return new Promise((resolve) => {
    afterFrame.port1.onmessage = () => {
      work.push(performance.now() - begun);
      if (work.length === count) resolve({ work, intervals });
      else requestAnimationFrame(show);
    };
    const show = () => {
      const now = performance.now();
      if (begun > 0) intervals.push(now - begun);
      begun = now;
      step(work.length);
      // It arrives when the browser has painted the frame.
      requestAnimationFrame(() => {});
      afterFrame.port2.postMessage(undefined);
    };
    requestAnimationFrame(show);
  });
}
