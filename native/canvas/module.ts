import { nativeModule } from '../lookup';

/** Edges in page coordinates, y downwards. All four 0 stand for no rectangle. */
export interface PageRect {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

export interface CanvasFrame extends PageRect {
  readonly frameId: string;
  readonly skip: boolean;
  readonly isOverview: boolean;
}

export interface FoundPage {
  readonly pageId: string;
  /** Counted from 1, as decimal text. */
  readonly pageNumber: string;
  readonly pageTitle: string;
}

export type CanvasArea = 'top-bar' | 'bottom-bar' | 'side-panel' | 'toolbar';

export type PageEffect =
  'kNone' | 'kDissolve' | 'kMoveIn' | 'kMoveOut' | 'kPush' | 'kSlideIn' | 'kSlideOut';

export type PageEffectDirection = 'kNone' | 'kLeft' | 'kRight' | 'kUp' | 'kDown';

export type PencilDoubleTap =
  'system-default' | 'switch-eraser' | 'switch-previous' | 'show-color-palette' | 'ignore';

/** Names a request of the canvas view; its answer carries the same value. */
export type RequestId = number | string;

/** A protocol message: the base64 text of its binary form. */
export type MessageText = string;

/**
 * The commands of the canvas engine. None of them answers: what comes back arrives through the
 * callbacks of the canvas view and through `canvasEvents`. They may come before the view is there;
 * the engine keeps the last value of each setting for it.
 */
export interface CanvasModule extends BoardCommands, DrawingCommands, LayerCommands {
  // Frames, presentation, following
  onRequestFramesThumbnail(pageId: string, frames: readonly CanvasFrame[]): void;
  onLoadFrames(frames: readonly CanvasFrame[]): void;
  onUpdateFrames(frames: readonly CanvasFrame[]): void;
  /** While a view is pending the user pans to choose it; `onSetView` takes it. */
  onPendingView(on: boolean, frameId: string): void;
  onSetView(): void;
  onPresentationState(on: boolean): void;
  setFollowState(followedGuestId: string, followerGuestIds: readonly string[]): void;

  // Markers of comment threads and stickers
  /** Takes `AnnotationConfigs`: all markers of the active page. */
  loadAnnotations(configs: MessageText): void;
  /** Takes one `AnnotationConfigs.AnnotationConfig`. */
  onAddAnnotation(config: MessageText): void;
  /** Takes `AnnotationConfigs`: the markers that have changed. */
  onUpdateAnnotations(configs: MessageText): void;
  onDeleteAnnotation(id: string): void;
  setActiveAnnotation(id: string): void;
  cleanActiveAnnotation(): void;
  /** Takes an `AnnotationFilter`. */
  onSetAnnotationFilter(filter: MessageText): void;
  setAnnotationViewState(showComments: boolean, showStickers: boolean): void;
  cleanPendingComment(): void;
  setCommentViewVisible(visible: boolean): void;
  /** Ties the pending comment to the object under it, or frees it. */
  onAnnotationAllowLink(allow: boolean): void;

  // Answers to the requests of the canvas view, each given exactly once
  onPageId(reqId: RequestId, pageNumber: number, pageId: string): void;
  onPageIdErr(reqId: RequestId, pageNumber: number, message: string): void;
  onPageNumber(reqId: RequestId, pageId: string, pageNumber: string): void;
  onPageNumberErr(reqId: RequestId, pageId: string, message: string): void;
  onSearchPages(reqId: RequestId, pages: readonly FoundPage[]): void;
  onToast(reqId: RequestId, type: number, shown: boolean): void;

  // Live session
  /** The engine sends board events over the live socket only while this is on. */
  enableEventEgress(on: boolean): void;
  setUserName(name: string): void;
}

interface BoardCommands {
  setHostUrl(restBaseUrl: string): void;
  /** Where the open board lives. */
  setBoardSource(source: string): void;
  /** The source chosen in the home, which may differ from that of the open board. */
  setSource(source: string): void;
  setBoardPermission(permission: string): void;
  setBleedAreaState(on: boolean, type: number, width: number, height: number): void;
  setActivePageId(
    pageId: string,
    boardId: string,
    effect: PageEffect,
    direction?: PageEffectDirection,
    landing?: PageRect,
  ): void;
  setSplash(pageId: string, previewUrl: string, animated: boolean): void;
  onSetPagePreview(
    pageId: string,
    previewUrl: string | undefined,
    rect: PageRect | undefined,
    contentRect: PageRect | undefined,
    landingRect: PageRect | undefined,
  ): void;
  /** Prepares the pages next to the active one. */
  touchPageFiles(pageIds: readonly string[]): void;
  /** The part of the window, in its points, that no side panel covers. */
  setUnimpededViewport(left: number, top: number, right: number, bottom: number): void;
  /** Android phones show a region with this; elsewhere the canvas view has `setCanvasViewport`. */
  setViewPort(
    left: number,
    top: number,
    right: number,
    bottom: number,
    centerX: number,
    centerY: number,
    scale: number,
  ): void;
  addImageByPath(path: string): void;
  setSmartGuide(on: boolean): void;
  /** A touch began outside the canvas. */
  onExternalUIAction(area: CanvasArea, action: 'click'): void;
}

interface DrawingCommands {
  undo(): void;
  redo(): void;
  eraseStrokes(): void;
  eraseCanvas(): void;
  /** Takes `ToolbarConfigs`; the fields that it lacks keep their values. */
  setToolbarConfigs(configs: MessageText): void;
  /** On: the pencil draws and fingers don't. */
  setApplePencil(inUse: boolean): void;
  setDoubleTapType(type: PencilDoubleTap): void;
  setSmartTextConvertMode(on: 'true' | 'false'): void;
  setSmartObjectConvertMode(on: 'true' | 'false'): void;
}

/** After each of these the engine reports all layers through the canvas view. */
interface LayerCommands {
  onActivateLayer(layerId: string): void;
  /** The new layer goes directly above the given one. */
  onAddLayer(layerId: string, type: number): void;
  onDeleteLayer(layerId: string): void;
  onDuplicateLayer(layerId: string): void;
  onMoveLayer(layerId: string, dropLayerId: string): void;
  /** Takes a `CanvasLayer`. */
  onUpdateLayer(layer: MessageText): void;
}

export const canvasModule = nativeModule('CanvasModule');
