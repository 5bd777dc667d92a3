import { nativeView } from './native-view';

export interface ThreadModalProps {
  /** The active thread, empty for none. */
  threadId: string;
  /** The width of the window less that of an open side panel. */
  viewportWidth: number;
  toolBarInLeft: boolean;
}

/**
 * Both views lie over the canvas and let touches through beside their child, which the host places
 * next to the marker it belongs to.
 */
export const RCTThreadModalView = nativeView<ThreadModalProps, object>('RCTThreadModalView', {});

export const RCTStickerModalView = nativeView<object, object>('RCTStickerModalView', {});
