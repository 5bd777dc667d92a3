/*
 * Turns the calls of the native module into changes of one marker store. Configurations and filter
 * messages are decoded here, so the store gets plain markers and a parsed filter. What the
 * application hears in return comes from the events that the store sends, not from return values.
 */
import type { Point } from '#drawing';
import type { CanvasModule } from '#native/canvas/module';
import * as pb from '#protocol';
import type { Markers } from './markers';
import { markerIn, markersIn } from './messages';

type MarkerCommands = Pick<
  CanvasModule,
  | 'loadAnnotations'
  | 'onAddAnnotation'
  | 'onUpdateAnnotations'
  | 'onDeleteAnnotation'
  | 'setActiveAnnotation'
  | 'cleanActiveAnnotation'
  | 'onSetAnnotationFilter'
  | 'setAnnotationViewState'
  | 'cleanPendingComment'
  | 'setCommentViewVisible'
  | 'onAnnotationAllowLink'
>;

/** The commands with which the application keeps the markers. It may select one that is out of sight. */
export const markerCommands = (
  markers: Markers,
  reveal: (place: Point) => void,
): MarkerCommands => ({
  loadAnnotations: (configs) => markers.load(markersIn(configs)),
  onAddAnnotation: (config) => markers.add(markerIn(config)),
  onUpdateAnnotations: (configs) => markers.update(markersIn(configs)),
  onDeleteAnnotation: (id) => markers.delete(id),
  // An id that the page doesn't have selects nothing, sends no event and leaves the view where it
  // is.
  setActiveAnnotation(id) {
    const marker = markers.select(id);
    if (marker) reveal(marker.footing.at);
  },
  cleanActiveAnnotation: () => markers.clean(),
  onSetAnnotationFilter(text) {
    // Decoded before sift, so an error in decoding leaves the filter as it was.
    const message = pb.AnnotationFilter.deserializeBinary(text);
    markers.sift((filter) => filter.take(message));
  },
  setAnnotationViewState: (comments, stickers) =>
    markers.sift((filter) => filter.show(comments, stickers)),
  cleanPendingComment: () => markers.cleanPending(),
  // The application shows the comments itself.
  setCommentViewVisible() {},
  onAnnotationAllowLink: (isAllowed) => markers.link(isAllowed),
});
