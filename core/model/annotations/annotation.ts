/*
 * Checking `type` tells which of the two kinds is at hand.
 */
import type { StickerAnnotation } from './sticker-annotation';
import type { ThreadAnnotation } from './thread-annotation';

export type Annotation = ThreadAnnotation | StickerAnnotation;
