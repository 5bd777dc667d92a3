import type { Input } from './hands';

/* These run on the page itself, so that each must stand alone. */

/**
 * Does this frame by frame, and tells how long each kept the page busy:
 * its script, and what the browser does on the same thread to show it.
 */
export function perform(frames: readonly (readonly Input[])[]): Promise<number[]> {
  const stage = document.querySelector<HTMLElement>('.canvas-stage');
  if (!stage) throw new Error('There is no canvas.');
  // The browser knows nothing of this hand.
  stage.setPointerCapture = () => {};
  const times: number[] = [];
  const afterFrame = new MessageChannel();
  let begun = 0;
  const touch = (input: Input) => {
    const values = { ...input, bubbles: true, cancelable: true };
    const event =
      input.type === 'wheel'
        ? new WheelEvent(input.type, values)
        : new PointerEvent(input.type, { ...values, pointerId: 1, pointerType: 'mouse' });
    stage.dispatchEvent(event);
  };
  return new Promise((resolve) => {
    const next = () => {
      requestAnimationFrame(() => {
        begun += performance.now();
        // It arrives when the browser has painted the frame.
        afterFrame.port2.postMessage(undefined);
      });
      // What is touched before a frame shows in it.
      begun = performance.now();
      for (const input of frames[times.length] ?? []) touch(input);
      begun -= performance.now();
    };
    afterFrame.port1.onmessage = () => {
      times.push(performance.now() - begun);
      if (times.length === frames.length) resolve(times);
      else next();
    };
    next();
  });
}

/** When the canvas came, and when it had its first picture and the last one, in milliseconds. */
export function pictureTimes(): Promise<Record<'opened' | 'first' | 'sharp', number>> {
  const QUIET = 1500;
  const times = { opened: 0, first: 0, sharp: 0 };
  let count = 0;
  return new Promise((resolve) => {
    const look = () => {
      const now = performance.now();
      const ground = document.querySelector('.canvas-ground');
      if (ground) times.opened ||= now;
      const pictures = ground?.querySelectorAll('canvas').length ?? 0;
      if (pictures !== count) times.sharp = now;
      if (pictures > 0) times.first ||= now;
      count = pictures;
      if (times.first && now - times.sharp > QUIET) resolve(times);
      else requestAnimationFrame(look);
    };
    look();
  });
}
