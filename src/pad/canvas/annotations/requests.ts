import {
  type ActionCallback,
  type Annotation,
  type AnnotationCreation,
  type AnnotationPosition,
  type AnnotationSelect,
  type AnnotationType,
  type AppState,
  actions,
  annotationUtils,
  createOfflineAvatarFromUser,
  getUserOrMock,
  type Performing,
} from '#core';
import { type MessageId, T } from '../../i18n';
import { showToast } from '../../kit';

/** Messages that need no values. */
type Failure = Extract<MessageId, `${'comment' | 'sticker'}-${string}-failed`>;

/** Tells the user of a failure, and then whoever asked how it went. */
export const orTell =
  <Data = undefined>(failure: Failure, callback?: ActionCallback<Data>): ActionCallback<Data> =>
  (result) => {
    if (result.errMsg === 'failed') showToast(T(failure));
    callback?.(result);
  };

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

export function addAnnotation(
  { dispatch, getState }: Performing,
  creation: AnnotationCreation,
  local: Annotation | null,
  failure: Failure,
  callback?: ActionCallback<Annotation>,
): void {
  const user = selfOf(getState());
  dispatch(actions.annotation.sagaAddAnnotation(creation, user, local, orTell(failure, callback)));
}

export function deleteAnnotation(
  { dispatch }: Performing,
  select: AnnotationSelect,
  failure: Failure,
  callback?: ActionCallback,
): void {
  dispatch(actions.annotation.sagaDeleteAnnotation(select, orTell(failure, callback)));
}
