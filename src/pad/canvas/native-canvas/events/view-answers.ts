import type { Performing } from '#core';
import type { CanvasViewEvents } from '#native/canvas/view';

/** What is done with some of the events of the canvas view. */
export type ViewAnswers = (store: Performing) => Partial<CanvasViewEvents>;
