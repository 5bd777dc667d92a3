import { NO_RECT, type Rect } from '#drawing';
import * as pb from '#protocol';
import { sendEvent } from '../events';

const { ArrowStyle, Shape } = pb.ToolbarConfigs;

/** What the application tells of a page before it is loaded. */
export interface PagePreview {
  readonly url: string;
  /** The part of the page that the picture shows. */
  readonly rect: Rect;
}

/** Those with which the toolbar begins. */
const withFirstTools = (toolbar: pb.ToolbarConfigs) =>
  toolbar
    .setLineArrowStyle(ArrowStyle.SINGLE)
    .setShapeType(Shape.RECTANGLE)
    .setShapeFillColor('#8176FF')
    .setPostItBgColor('#FFF9B1');

/**
 * What the application has told the canvas last. It is told before there is a view, which then
 * starts with this.
 */
export class CanvasSettings {
  /** Where the open board lives. */
  source = 'plim';
  /** Where the board ends; it goes on for ever where an edge is infinite. */
  bounds: Rect | undefined;
  /** The part of the window that no panel covers. */
  clear: Rect = NO_RECT;
  /** Colours and forms of new objects. */
  readonly toolbar = withFirstTools(new pb.ToolbarConfigs());
  /** Whether the pencil draws, and fingers don't; not known before the first one is taken up. */
  isPencilInUse: boolean | undefined;
  /** Objects are drawn into line with each other. */
  hasGuides = true;
  /** The user is choosing a view of the page, for a frame or to land on. */
  pendingFrame: string | undefined;
  readonly previews = new Map<string, PagePreview>();

  /** Whoever has a pencil lays the hand on the page. It stays as the user wants it, once that is told. */
  takeUpPencil(): void {
    if (this.isPencilInUse !== undefined) return;
    this.isPencilInUse = true;
    sendEvent('useApplePencil', { usePencil: true });
  }

  /** The application's toolbar goes with its view, and the next one begins anew. */
  forgetTools(): void {
    withFirstTools(this.toolbar);
  }

  /** Takes only what is given: all else stays as it is. */
  setToolbar(configs: string): void {
    const given = pb.ToolbarConfigs.deserializeBinary(configs);
    given.values.forEach((value, slot) => {
      const isGiven = Array.isArray(value) ? value.length > 0 : Boolean(value);
      if (isGiven) this.toolbar.values[slot] = value;
    });
  }

  /** The kinds are numbered: without end, endless to the sides, endless downwards, and fixed. */
  setBounds(isOn: boolean, _kind: number, width: number, height: number): void {
    const isRestricted = isOn && (width > 0 || height > 0);
    this.bounds = isRestricted
      ? {
          left: width > 0 ? 0 : Number.NEGATIVE_INFINITY,
          top: height > 0 ? 0 : Number.NEGATIVE_INFINITY,
          right: width > 0 ? width : Number.POSITIVE_INFINITY,
          bottom: height > 0 ? height : Number.POSITIVE_INFINITY,
        }
      : undefined;
  }
}
