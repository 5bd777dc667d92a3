import { type AppState, actions, debounce, isPlimSource, type PageFrame } from '#core';
import { canvasModule } from '#native/canvas/module';
import { FrameInfos } from '#protocol';
import { toCanvasFrame } from '../../../boards/pages/canvas-frame';
import type { ViewAnswers } from './view-answers';

export const getPageFrames = ({ quill }: AppState, id: string): PageFrame[] | undefined =>
  quill.frames.find(({ pageId }) => pageId === id)?.frames;

/** Milliseconds. Pages that change together, such as by another background, are listed once. */
const PAUSE = 200;

export const answerFrames: ViewAnswers = ({ dispatch, getState }) => {
  const listPages = debounce(() => {
    dispatch(actions.channel.sagaLoadPages(getState().channel.activeBoard, undefined, true));
  }, PAUSE);
  return {
    onPagePreviewChanged({ pageId }) {
      const frames = getPageFrames(getState(), pageId);
      if (frames) canvasModule.onRequestFramesThumbnail(pageId, frames.map(toCanvasFrame));
      // The service tells how its pages look. Those of the device and its drives are painted there.
      if (frames && !isPlimSource(getState().channel.activeBoard.source)) listPages();
    },
    onUpdateFramesThumbnail({ pageId, frameInfos }) {
      const infos = FrameInfos.deserializeBinary(frameInfos).getFramesList();
      const pictures = new Map(infos.map((info) => [info.getFrameId(), info.getThumbnail()]));
      dispatch(actions.quill.updatePageFramesThumbnail(pageId, pictures));
    },
  };
};
