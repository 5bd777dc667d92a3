import { type AppState, actions, type PageFrame } from '#core';
import { canvasModule } from '#native/canvas/module';
import { FrameInfos } from '#protocol';
import { toCanvasFrame } from '../../../boards/pages/canvas-frame';
import type { ViewAnswers } from './view-answers';

export const getPageFrames = ({ quill }: AppState, id: string): PageFrame[] | undefined =>
  quill.frames.find(({ pageId }) => pageId === id)?.frames;

export const answerFrames: ViewAnswers = ({ dispatch, getState }) => ({
  onPagePreviewChanged({ pageId }) {
    const frames = getPageFrames(getState(), pageId);
    if (frames) canvasModule.onRequestFramesThumbnail(pageId, frames.map(toCanvasFrame));
  },
  onUpdateFramesThumbnail({ pageId, frameInfos }) {
    const infos = FrameInfos.deserializeBinary(frameInfos).getFramesList();
    const pictures = new Map(infos.map((info) => [info.getFrameId(), info.getThumbnail()]));
    dispatch(actions.quill.updatePageFramesThumbnail(pageId, pictures));
  },
});
