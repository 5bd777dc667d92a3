/*
 * Holds the stage and the layers that the toolbar animations have in common. Fixed layers are
 * constants, while pens and fingertips are made by functions that take a position, either one
 * point or keyframes. Shapes are centred on the position of their layer, so moving a layer moves
 * its drawing as a whole.
 */
import { fixedColors, lottie, uiColors, WHITE } from '../../kit';

const { rectangle } = lottie;

export const STAGE = { width: 650, height: 400, length: 125, framesPerSecond: 30 };
/**
 * The middle of the toolbar, not a corner. Being 80 wide and 300 high, it reaches from 90 to 170
 * across and from 50 to 350 down.
 */
export const TOOLBAR = { x: 130, y: 200 };

export const ground: lottie.Layer = {
  name: 'ground',
  shapes: [rectangle({ size: [STAGE.width, STAGE.height], color: uiColors.blue4 })],
  position: [STAGE.width / 2, STAGE.height / 2],
};

export const toolbar: lottie.Layer = {
  name: 'toolbar',
  shapes: [
    rectangle({
      size: [80, 300],
      radius: 14,
      color: WHITE,
      outline: { color: uiColors.gray5, width: [2] },
    }),
  ],
  position: [TOOLBAR.x, TOOLBAR.y],
};

/** Points from the toolbar onto the canvas. */
export const pen = (name: string, color: string, position: lottie.Changing): lottie.Layer => ({
  name,
  shapes: [
    rectangle({ at: [22, 0], size: [12, 34], color }),
    rectangle({ at: [-10, 0], size: [120, 34], radius: 4, color: PEN }),
    rectangle({ at: [58, 0], size: [22, 20], radius: 3, color: PEN }),
    rectangle({ at: [74, 0], size: [20, 10], radius: 5, color }),
  ],
  position,
});

/**
 * Declared below its use, which works because `pen` reads it only when called, after this module
 * has been evaluated.
 */
const PEN = '#4A546B';

/** Grows where a finger touches, and fades. */
export const fingertip = (name: string, position: lottie.Changing, at: number): lottie.Layer => ({
  name,
  shapes: [
    rectangle({
      size: [80, 80],
      radius: 40,
      color: fixedColors.application,
      outline: { color: WHITE, width: [4] },
    }),
  ],
  position,
  scale: [
    { at, value: [20, 20] },
    { at: at + 14, value: [100, 100] },
  ],
  opacity: [
    { at: at - 1, value: [0] },
    { at, value: [40] },
    { at: at + 14, value: [40] },
    { at: at + 26, value: [0] },
  ],
});
