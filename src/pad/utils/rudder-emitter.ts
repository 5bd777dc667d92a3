/*
 * Passes each image replacement the native side announces on to the import reporter, under a fixed
 * provider and via. No subscription is kept, so removal clears the event's listeners as a whole.
 */
import { RudderStackReporter } from '#core';
import { replacedImageEvents } from '#native/events/replaced-image';

/** Tells analytics of the images that the native canvas replaced. */
export const RudderEmitter = {
  addListener(): void {
    replacedImageEvents.addListener('replaceImageEvent', (image) => {
      const { fileId, fileType, fileSize, boardId, pageId } = image;
      // Picked by name, so other fields of the event do not reach analytics.
      const file = { fileId, fileType, fileSize, boardId, pageId };
      RudderStackReporter.importReporter.replaceImage({
        provider: 'LOCAL',
        via: 'DIRECT',
        ...file,
      });
    });
  },

  removeAllListeners(): void {
    replacedImageEvents.removeAllListeners('replaceImageEvent');
  },
};
