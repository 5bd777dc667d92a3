import { nativeView } from '../views/native-view';
import type { MessageText, PageRect, RequestId } from './module';

export type NativeCanvasMode =
  | 'kSelect'
  | 'kPan'
  | 'kMove'
  | 'kPen'
  | 'kMarker'
  | 'kLaser'
  | 'kPointLaser'
  | 'kSmartText'
  | 'kSmartShape'
  | 'kShapeLine'
  | 'kShapeArrow'
  | 'kShapeRectangle'
  | 'kShapeEllipse'
  | 'kShapePolygon3'
  | 'kShapePolygon4'
  | 'kShapeRightTriangle'
  | 'kShapeParallelogram'
  | 'kShapeTrapezoid'
  | 'kShapeStar'
  | 'kShapeRoundedRectangle'
  | 'kShapeBarrel'
  | 'kEraser'
  | 'kLasso'
  | 'kText'
  | 'kPostIt'
  | 'kComment'
  | 'kSticker'
  | 'kSection';

export type NativeBackgroundGrid = 'kNone' | 'kDots' | 'kLines' | 'kGraph';

/** The phone gives only mode, background and guest; it never edits. */
export interface CanvasViewSettings {
  editable?: boolean;
  canvasMode: NativeCanvasMode;
  canvasBackgroundColor: string;
  canvasBackgroundGrid: NativeBackgroundGrid;
  canvasBackgroundTheme?: 'kDefault' | 'kDark';
  strokeColor?: string;
  strokeWidth?: number;
  eraserSize?: number;
  guestId: string;
  userId?: string;
  activePageId?: string;
  activeBoardType?: string;
  appTheme?: string;
  isFollowing?: boolean;
  isFollowPause?: boolean;
  avatarShow?: boolean;
  regionOffsetX?: number;
  isFontSizeEditOn?: boolean;
  isConnectorCreateMagnetOn?: boolean;
  isPenSmartDrawOn?: boolean;
  isDeviceNeutralScaleOn?: boolean;
  isSingleConnectorGizmoOn?: boolean;
  isCanvasVersion2On?: boolean;
  isNewShapeOn?: boolean;
}

export interface CanvasViewEvents {
  /** The page that is active now is drawn. */
  onPageLoaded(): void;
  /** The visible region; a `zoomScale` of 1 is 100 %. */
  onCanvasViewPortChanged(event: PageRect & { readonly zoomScale: number }): void;
  onDrawing(event: { readonly drawing: boolean }): void;
  onUndoStateChanged(event: { readonly canUndo: boolean; readonly canRedo: boolean }): void;
  onEmptyStateChanged(event: { readonly isEmpty: boolean }): void;
  /** Answers the command `onSetView` of the canvas module. */
  onSetView(event: PageRect & { readonly frameId: string }): void;
  /** `LayerInfos`, the top layer first. */
  onSetLayers(event: { readonly layers: MessageText }): void;
  /** The picture is base64 text without a prefix. */
  onUpdateLayerThumbnail(event: { readonly layerId: string; readonly thumbnail: string }): void;
  /** The user tried to draw on this locked or hidden `CanvasLayer`. */
  onEditOnLayerFailure(event: { readonly layer: MessageText }): void;
  onPagePreviewChanged(event: { readonly pageId: string }): void;
  /** `FrameInfos`, whose pictures are base64 text without a prefix. */
  onUpdateFramesThumbnail(event: {
    readonly pageId: string;
    readonly frameInfos: MessageText;
  }): void;
  onOpenUrl(event: { readonly url: string }): void;
  /** Without width or height the canvas's sub-menu has closed. */
  onUpdateSubmenuPosition(event: PageRect): void;
  onRequestPageId(event: { readonly reqId: RequestId; readonly pageNumber: number }): void;
  onRequestPageNumber(event: { readonly reqId: RequestId; readonly pageId: string }): void;
  onRequestSearchPages(event: { readonly reqId: RequestId; readonly keywords: string }): void;
  onRequestToast(event: { readonly reqId: RequestId; readonly type: number }): void;
  onCanvasBackgroundLoaded(): void;
  onPreviewCacheUpdated(): void;
  /** `AnnotationConfigs.AnnotationState`; an empty id is the place for a new comment or sticker. */
  onAnnotationMarkerActive(event: {
    readonly type: number;
    readonly config: MessageText;
    readonly linkable: boolean;
  }): void;
  onAnnotationMarkerCleanActive(event: { readonly type: number }): void;
  /** `AnnotationConfigs.AnnotationConfig` of a dragged marker: phase 0 start, 1 moving, 2 end. */
  onAnnotationMarkerUpdate(event: {
    readonly boardId: string;
    readonly pageId: string;
    readonly phase: number;
    readonly config: MessageText;
    readonly linkable: boolean;
  }): void;
  onAnnotationMarkerDelete(event: {
    readonly type: number;
    readonly boardId: string;
    readonly pageId: string;
    readonly markerId: string;
  }): void;
}

export interface CanvasViewCommands {
  /** Zooms about the centre, between 0.1 and 3. */
  setZoomScale(zoom: { readonly zoomScale: number; readonly animated: boolean }): void;
  executeZoomCommand(zoom: {
    readonly zoomCommand: 'zoom_to_default' | 'zoom_to_fit' | 'zoom_to_overview';
    readonly animated: boolean;
  }): void;
  /** Centre and scale count only for an empty rectangle. */
  setCanvasViewport(
    viewport: PageRect & {
      readonly centerX: number;
      readonly centerY: number;
      readonly scale: number;
    },
  ): void;
  createImagePlaceholder(placeholder: {
    readonly placeholder_id: string;
    readonly width: number;
    readonly height: number;
  }): void;
  deleteImagePlaceholder(placeholder: { readonly placeholder_id: string }): void;
  /** Puts an image in the place of the placeholder whose id is `transId`. */
  createMagnet(magnet: {
    readonly transId: string;
    readonly x: number;
    readonly y: number;
    readonly image: {
      readonly width: number;
      readonly height: number;
      /** A path or a data URL. */
      readonly contentUri: string;
    };
  }): void;
}

export type CanvasViewProps = CanvasViewSettings & Partial<CanvasViewEvents>;

/** The drawing surface, which draws and edits the board. */
export const NativeCanvasView = nativeView<CanvasViewProps, CanvasViewCommands>(
  'NativeCanvasView',
  {
    setZoomScale: true,
    executeZoomCommand: true,
    setCanvasViewport: true,
    createImagePlaceholder: true,
    deleteImagePlaceholder: true,
    createMagnet: true,
  },
);
