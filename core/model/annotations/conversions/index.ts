export { pbTimestampToDate } from '../../message-time';
export { sortCommentThreads, sortStickers } from '../order';
export {
  pbInfoToPosition,
  positionDataToPosition,
  positionEquals,
  positionToData,
} from '../position';
export { createMove, createSelect } from '../requests';
export {
  createPbConfig,
  createPbConfigs,
  pbConfigToType,
  pbStateToPosition,
} from './canvas-markers';
export {
  pbAddCommentToComment,
  pbAddStickerToAnnotation,
  pbAddThreadToAnnotation,
  pbAttachmentsToAnnotations,
  pbMoveActionToUpdateData,
  pbReadThreadActionToRecord,
} from './from-messages';
