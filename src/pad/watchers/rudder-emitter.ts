/*
 * Forwards the replaced-image events of the native side to the analytics reporter, from
 * addListener until removeAllListeners.
 */
import { RudderStackReporter } from '#core';
import { replacedImageEvents } from '#native/events/replaced-image';

/** Tells analytics of the images that the native canvas replaced. */
export const RudderEmitter = {
  addListener(): void {
    const { replaceImage } = RudderStackReporter.importReporter;
    replacedImageEvents.addListener(
      'replaceImageEvent',
      ({ fileId, fileType, fileSize, boardId, pageId }) => {
        // Just these five fields go to analytics, whatever else the event may carry.
        const file = { fileId, fileType, fileSize, boardId, pageId };
        replaceImage({ provider: 'LOCAL', via: 'DIRECT', ...file });
      },
    );
  },

  removeAllListeners(): void {
    replacedImageEvents.removeAllListeners('replaceImageEvent');
  },
};
