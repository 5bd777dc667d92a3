export * from './effects';
export {
  createFrameByAddFrame,
  createFrameByProto,
  type FrameData,
  jsonToFrame,
} from './from-service';
export { EditFrame, PageFrame, PageFrames } from './page-frame';
