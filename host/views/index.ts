import type { HostViews } from '#native/host-contract';
import { missingView } from './missing-view';

/** What this host draws, a file for each view that it has. */
export const hostViews = {
  AnimationView: missingView('AnimationView'),
  CodeScannerView: missingView('CodeScannerView'),
  NativeCanvasView: missingView('NativeCanvasView'),
  NativeCollectionView: missingView('NativeCollectionView'),
  RCTStickerModalView: missingView('RCTStickerModalView'),
  RCTThreadModalView: missingView('RCTThreadModalView'),
  WebPageView: missingView('WebPageView'),
} satisfies HostViews;
