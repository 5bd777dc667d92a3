import type { Rect } from '#drawing';
import { silentModule } from '../../testing';
import type { Painter } from '../painting/painter';
import { Selection } from '../selection/selection';
import { CanvasSettings } from '../settings';
import type { Desk, Tool, Touch } from '../tools';
import { Viewport } from '../viewport/viewport';
import { PageAlone } from './page-alone';

/** A desk at which nothing is painted. */
export function deskWith(page = new PageAlone(), bounds?: Rect): Desk {
  const viewport = new Viewport(() => {});
  // No element is measured here, so the view gets its size by hand.
  viewport.resize(1000, 800);
  // The painter inherits from a silent module but has a lift of its own, which returns another
  // silent module.
  return {
    page: page.edited,
    viewport,
    bounds,
    selection: new Selection(page.edited, () => {}),
    toolbar: new CanvasSettings().toolbar,
    isPencilInUse: false,
    hasGuides: false,
    look: {
      canvasMode: 'kPen',
      canvasBackgroundColor: '#FFFFFF',
      canvasBackgroundGrid: 'kNone',
      guestId: '',
    },
    painter: Object.create(silentModule<Painter>(), { lift: { value: () => silentModule() } }),
    texts: silentModule(),
    lasers: silentModule(),
    markers: silentModule(),
    sketch: silentModule(),
  };
}

export const touch = (x: number, y: number, withShift = false): Touch => ({
  point: [x, y],
  reach: 6,
  pressure: undefined,
  isFinger: false,
  isPencil: false,
  isEraser: false,
  withShift,
});

/** Moves a tool from one place to the next, and lifts it from the last one. */
export function use(
  tool: Tool | undefined,
  ...places: readonly (readonly [number, number])[]
): void {
  const [first, ...others] = places.map(([x, y]) => touch(x, y));
  if (!tool || !first) throw new Error('There is nothing to be done.');
  // The answer of begin is ignored, so move and end follow even if it is false. A single place
  // gives begin and end without any move.
  tool.begin(first);
  for (const place of others) tool.move([place]);
  tool.end();
}
