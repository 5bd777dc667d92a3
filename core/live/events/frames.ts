/*
 * Applies frame messages to the store, page by page. Additions, deletions and rectangles are
 * dispatched at once, whereas skipping, effects and order go through `show`, which holds them back
 * while the user is changing the same thing. Code that needs the frames held reads them inside a
 * dispatched function, so that it sees the props of that moment.
 */
import { createFrameByAddFrame, createFrameByProto } from '../../model/frames/from-service';
import { quill } from '../../store/actions/quill';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';

/** The presentation frames of the open board. */
export class FrameEventHandler extends LiveEventHandler {
  protected readonly listeners: LiveListeners = {
    update_frame_add_frame: ({ dispatch }, addFrame, update) => {
      const frame = createFrameByAddFrame(addFrame);
      const pageId = update.getPageId();
      const { frameId, index } = frame;
      let isHeld = false;
      dispatch(() => {
        // Has to be looked up before the add is returned, since afterwards the id could be found
        // even for a new frame.
        isHeld = this.idsOn(pageId).includes(frameId);
        return quill.addPageFrame(frame, pageId);
      });
      // Whoever made the frame has it already, at a place that was a guess.
      if (index >= 0) dispatch(quill.reorderPageFrames({ pageId, frameId, index }));
      // The places told meanwhile did not count it, and so others may stand wrong.
      dispatch(() => (isHeld ? quill.sagaLoadBoardFrames(undefined, true) : undefined));
    },
    update_frame_delete_frame: ({ dispatch }, deleteFrame, update) =>
      dispatch(quill.deletePageFrame(deleteFrame.getFrameId(), update.getPageId())),
    update_frame_update_frame: ({ dispatch }, updateFrame, update) => {
      const changed = updateFrame.getFrame();
      if (!changed) return;
      const frame = createFrameByProto(changed);
      const { frameId, skip, effect, direction } = frame;
      const pageId = update.getPageId();
      dispatch(quill.updatePageFrameRect(frame, pageId));
      // Skipping and effect have separate names, so a pending change of one does not delay the
      // other.
      this.show(`skipping of ${pageId} ${frameId}`, () =>
        quill.toggleFrameSkip(pageId, frameId, skip),
      );
      this.show(`effect of ${pageId} ${frameId}`, () =>
        quill.setFrameEffect(pageId, frameId, effect, direction),
      );
    },
    update_frame_reorder_frames: (_props, reorderFrames, update) => {
      const pageId = update.getPageId();
      const told = reorderFrames.getFrameIdsList();
      // May run later than the message came, so the held ids are looked up inside.
      this.show(`frames of ${pageId}`, () => {
        const ids = [...told];
        // Those that have come since stay where they are.
        for (const [place, id] of this.idsOn(pageId).entries()) {
          // With a, x, b held and b, a told, x goes in at 1: b, x, a. Going through ascending
          // places keeps earlier insertions where they are.
          if (!told.includes(id)) ids.splice(place, 0, id);
        }
        return quill.reorderFramesByIds(ids, pageId);
      });
    },
  };

  /**
   * Gives an empty list without props or when the page is not held; an order told is then passed
   * on unchanged.
   */
  private idsOn(pageId: string): string[] {
    const page = this.props?.frames.find((held) => held.pageId === pageId);
    return page?.frames.map(({ frameId }) => frameId) ?? [];
  }
}
