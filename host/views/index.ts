import type { HostViews } from '#native/host-contract';
import { canvasView } from '../canvas/canvas-view';
import type { CanvasEngine } from '../canvas/engine';
import { stickerModalView, threadModalView } from '../canvas/markers/marker-modals';
import { AnimationView } from './animation/animation-view';
import { CollectionView } from './collection/collection-view';
import { CodeScannerView } from './scanner/code-scanner-view';
import { WebPageView } from './web-page-view';

/** What this host draws, a file for each view that it has. */
export const hostViews = (canvas: CanvasEngine) =>
  ({
    AnimationView,
    CodeScannerView,
    NativeCanvasView: canvasView(canvas),
    NativeCollectionView: CollectionView,
    RCTStickerModalView: stickerModalView(canvas),
    RCTThreadModalView: threadModalView(canvas),
    WebPageView,
  }) satisfies HostViews;
