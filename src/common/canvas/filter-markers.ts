import { base64Encode } from '@bufbuild/protobuf/wire';
import type { StickerFilter, ThreadFilter } from '#core';
import { canvasModule } from '#native/canvas/module';

/** Lets the canvas show the same as a list does. */
export function filterMarkers(filter: ThreadFilter | StickerFilter): void {
  canvasModule.onSetAnnotationFilter(base64Encode(filter.toPbFilter().serializeBinary()));
}
