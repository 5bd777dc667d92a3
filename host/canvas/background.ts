import type { PageContent, Rect } from '#drawing';
import type { CanvasViewSettings } from '#native/canvas/view';
import type { Background } from './painting/messages';

const VIEW_GRIDS = { kNone: 'none', kDots: 'dots', kLines: 'lines', kGraph: 'graph' } as const;
/** By the names that pages and boards have for them. */
const PAGE_GRIDS = new Map<string, Background['grid']>([
  ['dot', 'dots'],
  ['square', 'lines'],
  ['graph', 'graph'],
]);

/** What lies behind everything on a page: its own background, or that of the board. */
export function backgroundOf(
  page: PageContent | undefined,
  look: CanvasViewSettings,
  bounds: Rect | undefined,
): Background {
  const own = page?.background;
  return {
    color: own?.getColor() || look.canvasBackgroundColor,
    grid: own ? (PAGE_GRIDS.get(own.getGrid()) ?? 'none') : VIEW_GRIDS[look.canvasBackgroundGrid],
    bounds,
  };
}
