/** What a hand does in one frame, in points of the window. */
export interface Input {
  readonly type: 'pointerdown' | 'pointermove' | 'pointerup' | 'wheel';
  readonly clientX: number;
  readonly clientY: number;
  readonly deltaX?: number;
  readonly deltaY?: number;
  /** With it the wheel zooms. */
  readonly ctrlKey?: boolean;
}

export type Hand = (frame: number) => readonly Input[];

/** After these the page is again where it was. */
export const FRAMES = 150;
const FRAMES_OF_STROKE = 30;
/** Of the canvas. */
export const MIDDLE = { clientX: 683, clientY: 543 };

const turn = (frame: number) => (frame * 2 * Math.PI) / FRAMES;

export const nothing: Hand = () => [];

/** One stroke after another. */
export const drawing: Hand = (frame) => {
  const step = frame % FRAMES_OF_STROKE;
  const clientX = 300 + step * 20;
  const clientY = 250 + frame * 2 + 60 * Math.sin(step / 3);
  if (step === 0) return [{ type: 'pointerdown', clientX, clientY }];
  const move: Input = { type: 'pointermove', clientX, clientY };
  const isLast = step === FRAMES_OF_STROKE - 1;
  return isLast ? [move, { type: 'pointerup', clientX, clientY }] : [move];
};

export const panning: Hand = (frame) => [
  {
    type: 'wheel',
    ...MIDDLE,
    deltaX: 20 * Math.cos(turn(frame)),
    deltaY: 15 * Math.sin(2 * turn(frame)),
  },
];

/** To ten times the size and back. */
export const zooming: Hand = (frame) => [
  { type: 'wheel', ...MIDDLE, deltaY: -4.8 * Math.sin(turn(frame)), ctrlKey: true },
];

/** Drags what lies there in a circle. */
export const moving =
  (at: Pick<Input, 'clientX' | 'clientY'>): Hand =>
  (frame) => {
    const type = frame === 0 ? 'pointerdown' : frame < FRAMES - 1 ? 'pointermove' : 'pointerup';
    const clientX = at.clientX + 100 * Math.sin(turn(frame));
    const clientY = at.clientY + 100 * (1 - Math.cos(turn(frame)));
    return [{ type, clientX, clientY }];
  };
