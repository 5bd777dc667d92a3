import type { HostViews } from '#native/host-contract';
import { canvasView } from '../canvas/canvas-view';
import type { CanvasEngine } from '../canvas/engine';
import { CollectionView } from './collection/collection-view';
import { missingView } from './missing-view';

/** What this host draws, a file for each view that it has. */
export const hostViews = (canvas: CanvasEngine) =>
  ({
    AnimationView: missingView('AnimationView'),
    CodeScannerView: missingView('CodeScannerView'),
    NativeCanvasView: canvasView(canvas),
    NativeCollectionView: CollectionView,
    RCTStickerModalView: missingView('RCTStickerModalView'),
    RCTThreadModalView: missingView('RCTThreadModalView'),
    WebPageView: missingView('WebPageView'),
  }) satisfies HostViews;
