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

/** Tells the user of a failure, and then whoever asked how it went. */
export type OrTell<Failure> = <Data = undefined>(
  failure: Failure,
  callback?: ActionCallback<Data>,
) => ActionCallback<Data>;

export const orTellWith =
  <Failure>(tell: (failure: Failure) => void): OrTell<Failure> =>
  (failure, callback) =>
  (result) => {
    if (result.errMsg === 'failed') tell(failure);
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
  callback: ActionCallback<Annotation>,
): void {
  const user = selfOf(getState());
  dispatch(actions.annotation.sagaAddAnnotation(creation, user, local, callback));
}

export function deleteAnnotation(
  { dispatch }: Performing,
  select: AnnotationSelect,
  callback: ActionCallback,
): void {
  dispatch(actions.annotation.sagaDeleteAnnotation(select, callback));
}
