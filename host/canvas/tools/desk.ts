import type { Rect } from '#drawing';
import type { CanvasViewSettings } from '#native/canvas/view';
import type * as pb from '#protocol';
import type { EditedPage } from '../editing/edited-page';
import type { Markers } from '../markers/markers';
import type { Painter } from '../painting/painter';
import type { Selection } from '../selection/selection';
import type { TextEntry } from '../text/text-entry';
import type { Viewport } from '../viewport/viewport';
import type { Lasers } from './ink/laser-traces';

/** What lies at hand for the tools while a page is open. */
export interface Desk {
  readonly page: EditedPage;
  readonly painter: Painter;
  readonly viewport: Viewport;
  readonly selection: Selection;
  readonly texts: TextEntry;
  readonly lasers: Lasers;
  readonly markers: Markers;
  /** Takes what is drawn in the view's points and belongs to no page. */
  readonly sketch: SVGElement;
  /** Colour and width of the ink, and what else the application has set for the view. */
  readonly look: CanvasViewSettings;
  /** Colours and forms of new objects. */
  readonly toolbar: pb.ToolbarConfigs;
  /** A pencil draws, and fingers don't. */
  readonly isPencilInUse: boolean;
  /** What is moved is drawn into line with other objects. */
  readonly hasGuides: boolean;
  /** Where the board ends, if it does. */
  readonly bounds: Rect | undefined;
}
