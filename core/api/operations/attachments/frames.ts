/*
 * Reads and changes the frames on a board's pages. Loading and adding turn the service's records
 * into frame objects through `jsonToFrame`, while the other calls return the plain reply, so the
 * caller has to bring its own frames up to date. Loading goes by board, adding by page, and the
 * rest by a single frame, whose address comes from `framePath`.
 */
import {
  effectDirectionMap,
  effectTypeMap,
  type FrameDirection,
  type FrameEffect,
} from '../../../model/frames/effects';
import { type FrameData, jsonToFrame } from '../../../model/frames/from-service';
import { PageFrames } from '../../../model/frames/page-frame';
import type { RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import type { BoardRef, PageRef } from '../refs';

interface FrameRef extends PageRef {
  frameId: string;
}
/**
 * Four edges, not a corner and a size: a frame at `left` 10 with a width of 200 has `right` 210.
 */
interface Edges {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

const framePath = ({ boardId, pageId, frameId }: FrameRef) =>
  path`/attachments/board/${boardId}/page/${pageId}/frame/${frameId}`;

/** The frames that a presentation steps through. */
export const frameOperations = (api: RequestFrame) => ({
  getBoardFrames: async ({ boardId }: BoardRef): Promise<PageFrames[]> => {
    const { page_frames: pages } = await api.json<{
      page_frames?: { page_id: string; frames: FrameData[] }[] | null;
    }>({ path: path`/attachments/board/${boardId}/frames` });
    // No list means no frames, so the result is an empty array. Pages and frames keep the order of
    // the answer. `map` hands `jsonToFrame` the index as well, which matters if it ever takes a
    // second parameter.
    return (pages ?? []).map((page) => new PageFrames(page.page_id, page.frames.map(jsonToFrame)));
  },

  addFrame: async ({
    boardId,
    pageId,
    left,
    top,
    right,
    bottom,
    index,
  }: PageRef & Edges & { index: number }) => {
    const { frame } = await api.json<{ frame: FrameData }>({
      method: 'POST',
      path: path`/attachments/board/${boardId}/page/${pageId}/frames`,
      json: true,
      body: { left, top, right, bottom, index },
    });
    return jsonToFrame(frame);
  },

  deleteFrame: (frame: FrameRef) => api.delete({ path: framePath(frame) }),

  /** `skip` is what the frame says now; the request turns it over. */
  toggleFrameSkip: ({ skip, ...frame }: FrameRef & { skip: boolean }) =>
    api.request({ method: 'PUT', path: `${framePath(frame)}/${skip ? 'unskip' : 'skip'}` }),

  // Sends the new index of this one frame and no list of the others.
  reorderFrame: ({ index, ...frame }: FrameRef & { index: number }) =>
    api.request({
      method: 'PUT',
      path: `${framePath(frame)}/reorder`,
      json: true,
      body: { index },
    }),

  updateFrameRect: ({ left, top, right, bottom, ...frame }: FrameRef & Edges) =>
    api.request({
      method: 'PUT',
      path: `${framePath(frame)}/rect`,
      json: true,
      body: { left, top, right, bottom },
    }),

  // Each call writes both values, so to change one, pass the other as it is. An effect that has no
  // entry in the map goes out as `none`.
  updateFrameEffect: ({
    effect,
    direction,
    ...frame
  }: FrameRef & { effect: FrameEffect; direction: FrameDirection }) =>
    api.request({
      method: 'PUT',
      path: `${framePath(frame)}/transition`,
      json: true,
      body: {
        transition: effectTypeMap[effect] ?? 'none',
        direction: effectDirectionMap[direction],
      },
    }),
});
