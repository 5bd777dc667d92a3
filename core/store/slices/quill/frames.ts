/*
 * Keeps the presentation frames of each page in the quill state. A case looks up a page's list
 * with framesOf, builds a changed copy and stores it through setFramesOf, so the lists and frames
 * of an earlier state stay as they were. What did not change keeps its identity, because
 * framesGone tells new frames from old ones by reference and several cases hand back the given
 * state when nothing is new. Some cases also note in updatedFrames or deletedFrameIds what they
 * added, changed or deleted.
 */
import type { PageInfo } from '../../../model/boards/page-info';
import { PageFrame, PageFrames } from '../../../model/frames/page-frame';
import type { FrameRef } from '../../actions';
import { removeItems, updateItems } from '../../lists';
import { shouldUpdateFields } from '../../map-state';
import { change, type SliceCases } from '../../slice';
import type { QuillState } from './state';

type FrameFields = Partial<Omit<PageFrame, 'clone' | 'isOverview'>>;

/**
 * Writes to a clone, since the earlier state still holds the frame and framesGone would take a
 * frame changed in place for an old one. When the fields bring nothing new, the frame itself comes
 * back.
 */
function changeFrame(frame: PageFrame, fields: FrameFields): PageFrame {
  return shouldUpdateFields<FrameFields>(frame, fields)
    ? Object.assign(frame.clone(), fields)
    : frame;
}

/** Every page has a frame that shows it whole. */
export function withOverviews(
  frames: PageFrames[],
  pages: readonly Pick<PageInfo, 'pageId'>[],
): PageFrames[] {
  // A page counts as known by its entry alone; the frames in that entry are not looked at. So an
  // entry that outlived its page is used again when the page returns.
  const known = new Set(frames.map(({ pageId }) => pageId));
  const added = pages.filter(({ pageId }) => !known.has(pageId));
  if (added.length === 0) return frames;
  return [
    ...frames,
    ...added.map(({ pageId }) => new PageFrames(pageId, [new PageFrame({ frameId: 'overview' })])),
  ];
}

/** The service knows no pictures; they come from the canvas of this device. */
function withPictures(listed: PageFrames[], held: readonly PageFrames[]): PageFrames[] {
  // The key needs the page as well, because frame identifiers repeat across pages: each page added
  // by withOverviews has a frame called 'overview'.
  const pictures = new Map(
    held.flatMap(({ pageId, frames }) =>
      frames.map(({ frameId, thumbnail }) => [`${pageId} ${frameId}`, thumbnail] as const),
    ),
  );
  return listed.map(({ pageId, frames }) => {
    const pictured = frames.map((frame) => {
      // A picture that comes with the list wins over the held one; a frame with neither gets the
      // empty string.
      const thumbnail = frame.thumbnail || pictures.get(`${pageId} ${frame.frameId}`) || '';
      return changeFrame(frame, { thumbnail });
    });
    return new PageFrames(pageId, pictured);
  });
}

/**
 * The empty list for a page without an entry is a new array at each call, but setFramesOf finds no
 * entry to put it in, so the state does not change.
 */
const framesOf = (state: QuillState, id: string): PageFrame[] =>
  state.frames.find(({ pageId }) => pageId === id)?.frames ?? [];

/** The state with another list of frames for the page; a page without an entry gets none. */
function setFramesOf(state: QuillState, id: string, frames: PageFrame[]): QuillState {
  // Compares the lists by reference, so a copy counts as a change even with the same frames in it.
  // Callers that want to keep the state must pass the held list back.
  return change(state, {
    frames: updateItems(state.frames, (page) =>
      page.pageId === id && page.frames !== frames ? new PageFrames(id, frames) : page,
    ),
  });
}

function changeFrames(
  state: QuillState,
  pageId: string,
  update: (frame: PageFrame) => PageFrame,
): QuillState {
  return setFramesOf(state, pageId, updateItems(framesOf(state, pageId), update));
}

function changeFrameById(
  state: QuillState,
  pageId: string,
  frameId: string,
  fields: FrameFields,
): QuillState {
  return changeFrames(state, pageId, (frame) =>
    frame.frameId === frameId ? changeFrame(frame, fields) : frame,
  );
}

/** The frames of a page that are no longer, or in this form, in the other state. */
function framesGone(state: QuillState, other: QuillState, pageId: string): PageFrame[] {
  // Compares objects, not identifiers: a frame changed through changeFrame is a clone and so
  // counts as gone from the other state, just like a deleted one.
  const others = framesOf(other, pageId);
  return framesOf(state, pageId).filter((frame) => !others.includes(frame));
}

/** Lets the canvas know which frames of the pages became others. */
function reportUpdated(before: QuillState, after: QuillState, pageIds: string[]): QuillState {
  // Without a change the earlier updatedFrames stay too; a new list here would make a new state
  // out of nothing.
  if (after === before) return before;
  // The states are passed the other way round, which yields the frames of the new state that the
  // old one did not hold. Pages without such frames are dropped.
  const updatedFrames = pageIds
    .map((pageId) => new PageFrames(pageId, framesGone(after, before, pageId)))
    .filter(({ frames }) => frames.length > 0);
  return change(after, { updatedFrames });
}

/** The identifiers of the frames by page, the pages in the order in which they first occur. */
function groupByPage(frames: FrameRef[]): Map<string, Set<string>> {
  const groups = new Map<string, Set<string>>();
  for (const { pageId, frameId } of frames) {
    groups.set(pageId, (groups.get(pageId) ?? new Set()).add(frameId));
  }
  return groups;
}

export const frameCases: SliceCases<QuillState> = {
  /** The list may be older than the last page. */
  SET_FRAMES: (state, { frames }) =>
    change(state, { frames: withOverviews(withPictures(frames, state.frames), state.pages) }),
  SET_ACTIVE_FRAME_ID: (state, { frameId }) => change(state, { activeFrameId: frameId }),
  SET_ADD_FRAME_INDEX: (state, { index }) => change(state, { addFrameIndex: index }),

  ADD_PAGE_FRAME: (before, { frame, pageId }) => {
    // News of a frame can arrive before the new page that it is on.
    const state = change(before, { frames: withOverviews(before.frames, [{ pageId }]) });
    // Read from the state that already has the page's entry, so the frame lands beside the
    // overview and setFramesOf has an entry to fill.
    const held = framesOf(state, pageId);
    if (held.some(({ frameId }) => frameId === frame.frameId)) return state;
    const frames = [...held];
    // An index past the end appends: with only the overview held, index 5 puts the frame at place
    // 1.
    frames.splice(frame.index, 0, frame);
    return change(setFramesOf(state, pageId, frames), {
      updatedFrames: [new PageFrames(pageId, [frame])],
    });
  },
  DELETE_PAGE_FRAME: (state, { frameId, pageId }) => {
    const frames = removeItems(framesOf(state, pageId), (frame) => frame.frameId === frameId);
    const next = setFramesOf(state, pageId, frames);
    // Has to come before the change below, which would otherwise report a frame as deleted that
    // the page never held.
    if (next === state) return state;
    return change(next, {
      activeFrameId: state.activeFrameId === frameId ? '' : state.activeFrameId,
      deletedFrameIds: [frameId],
    });
  },
  DELETE_FRAMES: (state, { frames }) => {
    const groups = groupByPage(frames);
    let next = state;
    for (const [pageId, frameIds] of groups) {
      // Reads from next, not from state, so that the deletions made on earlier pages are kept.
      const left = removeItems(framesOf(next, pageId), ({ frameId }) => frameIds.has(frameId));
      next = setFramesOf(next, pageId, left);
    }
    if (next === state) return state;
    const idsGone = (pageId: string) =>
      framesGone(state, next, pageId).map(({ frameId }) => frameId);
    // Looks at what really went, on all the pages named, whereas deletedFrameIds below is limited
    // to the active page.
    const isActiveGone = [...groups.keys()].flatMap(idsGone).includes(state.activeFrameId);
    return change(next, {
      activeFrameId: isActiveGone ? '' : state.activeFrameId,
      // The canvas shows the frames of the active page only.
      deletedFrameIds: idsGone(state.activePageId),
    });
  },

  UPDATE_PAGE_FRAME_RECT: (state, { frame: { frameId, left, top, right, bottom }, pageId }) =>
    reportUpdated(state, changeFrameById(state, pageId, frameId, { left, top, right, bottom }), [
      pageId,
    ]),
  TOGGLE_FRAME_SKIP: (state, { pageId, frameId, skip }) =>
    reportUpdated(state, changeFrameById(state, pageId, frameId, { skip }), [pageId]),
  TOGGLE_FRAMES_SKIP: (state, { frames }) => {
    // The sets make a frame that is named twice flip once, not there and back.
    const groups = groupByPage(frames);
    let next = state;
    for (const [pageId, frameIds] of groups) {
      next = changeFrames(next, pageId, (frame) =>
        frameIds.has(frame.frameId) ? changeFrame(frame, { skip: !frame.skip }) : frame,
      );
    }
    return reportUpdated(state, next, [...groups.keys()]);
  },
  // This case and the thumbnail cases below bypass reportUpdated, so updatedFrames stays as it
  // was.
  SET_FRAME_EFFECT: (state, { pageId, frameId, effect, direction }) =>
    changeFrameById(state, pageId, frameId, { effect, direction }),
  UPDATE_FRAME_THUMBNAIL: (state, { pageId, frameId, thumbnail }) =>
    changeFrameById(state, pageId, frameId, { thumbnail }),
  UPDATE_PAGE_FRAMES_THUMBNAIL: (state, { pageId, frameIdToThumbnail }) =>
    changeFrames(state, pageId, (frame) => {
      // A frame that is missing from the map, or has an empty thumbnail there, keeps its picture.
      const thumbnail = frameIdToThumbnail.get(frame.frameId);
      return thumbnail ? changeFrame(frame, { thumbnail }) : frame;
    }),

  REORDER_PAGE_FRAME: (state, { frame: { pageId, frameId, index } }) => {
    const frames = [...framesOf(state, pageId)];
    const from = frames.findIndex((frame) => frame.frameId === frameId);
    // A negative index counts from the end: with three frames, -1 becomes 2, the last place.
    const to = index < 0 ? frames.length + index : index;
    if (from < 0 || from === to) return state;
    // The inner splice runs first, so the target is a place in the list without the frame. Moving
    // 'overview' from 0 to 2 in overview,f,g leaves f,g and then gives f,g,overview.
    frames.splice(to, 0, ...frames.splice(from, 1));
    return setFramesOf(state, pageId, frames);
  },
  // Frames that ids does not name get -1 and come first, in their old order: ids g,overview turn
  // overview,f,g into f,g,overview.
  REORDER_FRAMES_BY_IDS: (state, { ids, pageId }) =>
    setFramesOf(
      state,
      pageId,
      [...framesOf(state, pageId)].sort((a, b) => ids.indexOf(a.frameId) - ids.indexOf(b.frameId)),
    ),
};
