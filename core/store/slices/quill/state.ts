import * as pb from '#protocol';
import { AsyncStates } from '../../../model/async-states';
import type { PageInfo } from '../../../model/boards/page-info';
import { CanvasModes } from '../../../model/canvas-modes';
import type { PageFrames } from '../../../model/frames/page-frame';
import type { PixelBrushType } from '../../../model/toolbar/brushes';
import type { EraserFixedSize, EraserSize, StrokeSize } from '../../../model/toolbar/sizes';
import type { CanvasConfig, CanvasMode, Viewport } from '../../actions';
import {
  type DiyBrush,
  type DiyBrushColor,
  defaultDiyBrushColorList,
  defaultDiyBrushList,
} from '../../vocabulary/brushes';

/** The open board as the canvas shows it. */
export interface QuillState {
  pages: PageInfo[];
  /** Idle while nobody knows which pages the open board has, and nobody is asked. */
  pagesState: AsyncStates;
  activePageId: string;
  /** The page whose preview changed last. */
  previewUpdatedPage: PageInfo | null;
  pageEmpty: boolean;
  /** The canvas has loaded the active page. */
  pageReady: boolean;
  pageSearchText: string;
  /** How often the user has begun to draw or turned to a page since the board was opened. */
  ownWork: number;
  /** Null while there is no search. */
  searchedPages: PageInfo[] | null;

  /** The presentation frames of each page. */
  frames: PageFrames[];
  activeFrameId: string;
  /** What the last change removed, or added and changed, for the canvas to follow. */
  deletedFrameIds: string[];
  updatedFrames: PageFrames[] | null;
  /** Where the next new frame goes. */
  addFrameIndex: number;

  /** Of the active page. */
  layers: pb.LayerInfo[];

  canvasMode: CanvasMode;
  pendingCanvasMode: CanvasMode;
  storedCanvasMode: CanvasMode;
  strokeColor: string;
  strokeSize: StrokeSize;
  penSize: StrokeSize;
  markerSize: StrokeSize;
  eraserSize: EraserSize;
  eraserFixedSize: EraserFixedSize | null;
  diyBrushList: readonly DiyBrush[];
  diyBrushColorList: readonly DiyBrushColor[];
  pixelBrushType: PixelBrushType | null;
  fastdrawEnabled: boolean;
  panHotkeyPress: boolean;
  canvasPointerDown: boolean;
  canvasTextareaFocused: boolean;
  zoomScale: number;
  viewport: Viewport;
  config: CanvasConfig;
  toolbarPosition: 'left';
  /** What this client reports to be doing in the live session. */
  guestAction: pb.GuestAction;
  captureInfo: unknown;
  migrateToAccount: boolean;

  canvasFollowAvatarShow: boolean;
  canvasFollowLockScreen: boolean;
  canvasFollowLockFollowersScreen: boolean;
  canvasLockViewport: boolean;
}

export const initialQuillState: QuillState = {
  pages: [],
  pagesState: AsyncStates.IDLE,
  activePageId: '',
  previewUpdatedPage: null,
  pageEmpty: false,
  pageReady: false,
  pageSearchText: '',
  ownWork: 0,
  searchedPages: null,

  frames: [],
  activeFrameId: '',
  deletedFrameIds: [],
  updatedFrames: null,
  addFrameIndex: 0,

  layers: [],

  canvasMode: CanvasModes.STROKE,
  pendingCanvasMode: CanvasModes.NONE,
  storedCanvasMode: CanvasModes.NONE,
  strokeColor: '#090909',
  strokeSize: 'S',
  penSize: 'S',
  markerSize: 'MARKER_L',
  eraserSize: 'M',
  eraserFixedSize: null,
  diyBrushList: [...defaultDiyBrushList],
  diyBrushColorList: [...defaultDiyBrushColorList],
  pixelBrushType: null,
  fastdrawEnabled: false,
  panHotkeyPress: false,
  canvasPointerDown: false,
  canvasTextareaFocused: false,
  zoomScale: 1,
  viewport: { pageId: '', boardId: '', left: 0, top: 0, right: 0, bottom: 0 },
  config: {
    penMin: 0.1,
    penMax: 15,
    panMin: 15,
    panMax: 100,
    eraserMin: 40,
    eraserMax: 100,
    panZoomBarVisible: false,
  },
  toolbarPosition: 'left',
  guestAction: pb.GuestAction.IDLE,
  captureInfo: null,
  migrateToAccount: false,

  canvasFollowAvatarShow: true,
  canvasFollowLockScreen: false,
  canvasFollowLockFollowersScreen: false,
  canvasLockViewport: false,
};
