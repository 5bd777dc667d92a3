/*
 * Turns the application's command objects into calls on the engine. Zoom and region commands go to
 * what `shown` holds at that moment and do nothing while it is undefined; image commands go to
 * `engine.images` without asking for it.
 */
import type { CanvasViewCommands } from '#native/canvas/view';
import type { CanvasEngine } from './engine';

/** What the application can ask of the mounted view. */
export const viewCommands = (engine: CanvasEngine): CanvasViewCommands => ({
  setZoomScale({ zoomScale, animated }) {
    engine.shown?.viewport.zoomTo(zoomScale, { animated });
  },
  executeZoomCommand({ zoomCommand, animated }) {
    engine.shown?.zoom(zoomCommand, animated);
  },
  setCanvasViewport({ centerX, centerY, scale, ...region }) {
    engine.shown?.showRegion(region, [centerX, centerY], scale);
  },
  createImagePlaceholder({ placeholder_id, width, height }) {
    engine.images.reserve(placeholder_id, width, height);
  },
  deleteImagePlaceholder({ placeholder_id }) {
    engine.images.release(placeholder_id);
  },
  // What `add` gives back is dropped, so the caller learns nothing of its outcome here.
  createMagnet({ transId, image }) {
    void engine.images.add([image.contentUri], transId);
  },
});
