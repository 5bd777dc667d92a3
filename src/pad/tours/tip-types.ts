/** The guided tours, and the questions that stand for a step of theirs. Also the keys in storage. */
export const TipTypes = {
  CANVAS: 'tip-canvas',
  BROWSER: 'tip-browser',
  PRESENTATION: 'tip-presentation',
  CANVAS_ADDITIONAL: 'tip-canvas-additional',
  BROWSER_ADDITIONAL: 'tip-browser-additional',
} as const;
export type TipTypes = (typeof TipTypes)[keyof typeof TipTypes];

const { CANVAS, BROWSER, PRESENTATION, CANVAS_ADDITIONAL, BROWSER_ADDITIONAL } = TipTypes;

export type TourType = typeof CANVAS | typeof BROWSER | typeof PRESENTATION;

interface Tour {
  readonly maxStep: number;
  /** Asks what the tour would have asked. */
  readonly prompt?: TipTypes;
}

export const tours: Readonly<Record<TourType, Tour>> = {
  [CANVAS]: { maxStep: 7, prompt: CANVAS_ADDITIONAL },
  [BROWSER]: { maxStep: 6, prompt: BROWSER_ADDITIONAL },
  [PRESENTATION]: { maxStep: 0 },
};
