import type { FrameDirection, FrameEffect } from '../../../model/frames/effects';
import type { EditFrame, PageFrame, PageFrames } from '../../../model/frames/page-frame';
import { action } from '../action';
import type { ActionCallback } from '../callback';

/** Names a frame of the open board. */
export type FrameRef = Pick<EditFrame, 'pageId' | 'frameId'>;

/** Where a frame is to go in its page's list; a negative index counts from the end. */
export type FramePlace = FrameRef & Pick<PageFrame, 'index'>;

/** Without an index the frame goes where the user chose to add the next one. */
export type FrameToAdd = Omit<EditFrame, 'index'> & { index?: number };

/** Some creators take the page first, others last. */
export const frames = {
  setFrames: (frames: PageFrames[]) => action('SET_FRAMES', { frames }),
  addPageFrame: (frame: PageFrame, pageId: string) => action('ADD_PAGE_FRAME', { frame, pageId }),
  deletePageFrame: (frameId: string, pageId: string) =>
    action('DELETE_PAGE_FRAME', { frameId, pageId }),
  updatePageFrameRect: (frame: PageFrame, pageId: string) =>
    action('UPDATE_PAGE_FRAME_RECT', { frame, pageId }),
  setActiveFrameId: (frameId: string) => action('SET_ACTIVE_FRAME_ID', { frameId }),
  setAddFrameIndex: (index: number) => action('SET_ADD_FRAME_INDEX', { index }),
  reorderPageFrames: (frame: FramePlace) => action('REORDER_PAGE_FRAME', { frame }),
  reorderFramesByIds: (ids: string[], pageId: string) =>
    action('REORDER_FRAMES_BY_IDS', { ids, pageId }),
  updateFrameThumbnail: (pageId: string, frameId: string, thumbnail: string) =>
    action('UPDATE_FRAME_THUMBNAIL', { pageId, frameId, thumbnail }),
  updatePageFramesThumbnail: (pageId: string, frameIdToThumbnail: ReadonlyMap<string, string>) =>
    action('UPDATE_PAGE_FRAMES_THUMBNAIL', { pageId, frameIdToThumbnail }),
  toggleFrameSkip: (pageId: string, frameId: string, skip: boolean) =>
    action('TOGGLE_FRAME_SKIP', { pageId, frameId, skip }),
  toggleFramesSkip: (frames: FrameRef[]) => action('TOGGLE_FRAMES_SKIP', { frames }),
  deleteFrames: (frames: FrameRef[]) => action('DELETE_FRAMES', { frames }),
  setFrameEffect: (
    pageId: string,
    frameId: string,
    effect: FrameEffect,
    direction: FrameDirection,
  ) => action('SET_FRAME_EFFECT', { pageId, frameId, effect, direction }),

  /** To catch up, the service is asked until it answers. */
  sagaLoadBoardFrames: (callback?: ActionCallback<PageFrames[]>, isCatchUp?: boolean) =>
    action('SAGA_LOAD_BOARD_FRAMES', { callback, isCatchUp }),
  sagaAddPageFrame: (frame: FrameToAdd, callback?: ActionCallback) =>
    action('SAGA_ADD_PAGE_FRAME', { frame, callback }),
  sagaDeletePageFrame: (frame: EditFrame, callback?: ActionCallback) =>
    action('SAGA_DELETE_PAGE_FRAME', { frame, callback }),
  sagaDeleteFrames: (frames: EditFrame[], callback?: ActionCallback) =>
    action('SAGA_DELETE_FRAMES', { frames, callback }),
  sagaUpdateFrameRect: (frame: EditFrame, callback?: ActionCallback) =>
    action('SAGA_UPDATE_FRAME_RECT', { frame, callback }),
  sagaReorderFrame: (frame: EditFrame, callback?: ActionCallback) =>
    action('SAGA_REORDER_FRAME', { frame, callback }),
  /** The frame carries its present `skip`; the workflow sets the opposite. */
  sagaToggleFrameSkip: (frame: EditFrame, callback?: ActionCallback) =>
    action('SAGA_TOGGLE_FRAME_SKIP', { frame, callback }),
  /** The frames carry their present `skip`; the workflow sets the opposite of each. */
  sagaToggleFramesSkip: (frames: EditFrame[], callback?: ActionCallback) =>
    action('SAGA_TOGGLE_FRAMES_SKIP', { frames, callback }),
  sagaSetFrameEffect: (frame: EditFrame, callback?: ActionCallback) =>
    action('SAGA_SET_FRAME_EFFECT', { frame, callback }),
};
