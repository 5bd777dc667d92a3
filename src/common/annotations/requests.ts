import {
  type AnnotationCreation,
  type AnnotationPosition,
  type AnnotationType,
  type AppState,
  annotationUtils,
  createOfflineAvatarFromUser,
  getUserOrMock,
} from '#core';

export const openBoardId = ({ channel }: AppState) => channel.activeBoard.boardId;

/** As whom the user writes and pins. */
export const selfOf = (state: AppState) => createOfflineAvatarFromUser(getUserOrMock(state));

const nowhere = { worldX: 0, worldY: 0, magnetId: '0', offsetX: 0, offsetY: 0 };

/** A new annotation on the page that is open, where the user has chosen its place. */
export const newAnnotation = (
  state: AppState,
  type: AnnotationType,
  message: string,
  place: AnnotationPosition | null,
): AnnotationCreation => ({
  type,
  boardId: openBoardId(state),
  pageId: state.quill.activePageId,
  body: { message, ...annotationUtils.positionToData(place ?? nowhere) },
});
