import { createFrameByAddFrame, createFrameByProto } from '../../model/frames/from-service';
import { quill } from '../../store/actions/quill';
import { effectOf, skippingOf } from '../../store/contested-choices';
import { asyncStateManager } from '../../store/optimistic-updates';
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
        isHeld = this.holds(pageId, frameId);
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
      const pageId = update.getPageId();
      dispatch(quill.updatePageFrameRect(frame, pageId));
      dispatch(() => asyncStateManager.admit(skippingOf(pageId, frame)));
      dispatch(() => asyncStateManager.admit(effectOf(pageId, frame)));
    },
    update_frame_reorder_frames: ({ dispatch }, reorderFrames, update) =>
      dispatch(quill.reorderFramesByIds(reorderFrames.getFrameIdsList(), update.getPageId())),
  };

  private holds(pageId: string, frameId: string): boolean {
    const page = this.props?.frames.find((held) => held.pageId === pageId);
    return page?.frames.some((frame) => frame.frameId === frameId) ?? false;
  }
}
