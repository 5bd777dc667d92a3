import { newAnnotation, openBoardId, selfOf } from '#common/annotations/requests';
import { askFor } from '#common/ask-for';
import {
  type ActionCallback,
  type Annotation,
  type AnnotationSelect,
  type AppState,
  actions,
  annotationType,
  annotationUtils,
  makePerformer,
  makeReader,
  type Performing,
  StickerAnnotation,
} from '#core';
import { T } from '../../i18n';

const { Sticker } = annotationType;

export const useSticker = makeReader(({ annotation }) => annotation.sticker);

const none: readonly StickerAnnotation[] = [];

/** As with threads, those of the last board don't count on the next one. */
export const stickersOf = ({ annotation, ui }: AppState) =>
  ui.attachmentsLoaded ? annotation.sticker.annotations : none;

export const useStickerAnnotations = makeReader(stickersOf);
export const useActiveStickerAnnotation = makeReader(({ annotation: { sticker } }) =>
  sticker.annotations.find(({ id }) => id === sticker.activeId),
);
export const useStickerAlwaysShow = makeReader(({ annotation: { sticker } }) => sticker.alwaysShow);

/** Stands for what hasn't happened on the open board. */
const nothing = {};

export const useStickerReadRecord = makeReader(
  ({ annotation: { sticker } }): Partial<NonNullable<typeof sticker.readRecord>> =>
    sticker.readRecord ?? nothing,
);
export const useLastAddedSticker = makeReader(
  ({ annotation: { sticker } }): Partial<NonNullable<typeof sticker.lastAdded>> =>
    sticker.lastAdded ?? nothing,
);
export const useLastUpdatedSticker = makeReader(
  ({ annotation: { sticker } }): Partial<NonNullable<typeof sticker.lastUpdated>> =>
    sticker.lastUpdated ?? nothing,
);
export const useLastDeletedSticker = makeReader(
  ({ annotation: { sticker } }): Partial<NonNullable<typeof sticker.lastDeleted>> =>
    sticker.lastDeleted ?? nothing,
);

/** The user has chosen a place and now chooses a sticker for it. */
export const useShowStickerModal = makeReader(
  ({ annotation: { sticker } }) => sticker.activePosition !== null && !sticker.activeId,
);

function hasNewsOfOthers(state: AppState): boolean {
  const { userId } = selfOf(state);
  // Records of older clients have it as a text.
  const readUntil = Number(state.annotation.sticker.readRecord?.readUntil ?? 0);
  return stickersOf(state).some(
    ({ creator, order }) => creator.userId !== userId && order > readUntil,
  );
}

/** Puts a sticker where the user has chosen its place. It shows before the service knows of it. */
export const useAddStickerAnnotation = makePerformer(
  (store, message: string, callback?: ActionCallback<Annotation>): StickerAnnotation => {
    const state = store.getState();
    const { activePosition } = state.annotation.sticker;
    const creation = newAnnotation(state, Sticker, message, activePosition);
    const local = StickerAnnotation.fromLocalCreation(creation, selfOf(state));
    store.dispatch(actions.annotation.add(local, true));
    const add = actions.annotation.sagaAddAnnotation(creation, selfOf(state), local);
    askFor(store, add, { failed: T('sticker-add-sticker-failed') }, (result) => {
      const isOpen = openBoardId(store.getState()) === creation.boardId;
      const isMade = result.errMsg === 'success' && result.data.type === Sticker;
      // Nobody needs to be told of an own sticker, but of what others have added before it.
      if (isOpen && isMade && !hasNewsOfOthers(store.getState())) {
        readStickers(store, result.data.order);
      }
      callback?.(result);
    });
    return local;
  },
);

export function deleteSticker(
  store: Performing,
  select: AnnotationSelect,
  callback?: ActionCallback,
): void {
  const words = { failed: T('sticker-delete-sticker-failed') };
  askFor(store, actions.annotation.sagaDeleteAnnotation(select), words, callback);
}

export const useDeleteStickerAnnotation = makePerformer(
  (store, { id, pageId }: StickerAnnotation, callback?: ActionCallback) => {
    const boardId = openBoardId(store.getState());
    const select = annotationUtils.createSelect(Sticker, boardId, pageId, id);
    deleteSticker(store, select, callback);
  },
);

/** The user has seen all stickers up to this number. */
export function readStickers({ dispatch, getState }: Performing, order: number): void {
  const boardId = openBoardId(getState());
  dispatch(actions.sticker.sagaRead({ boardId, body: { read_until: order } }));
}

export const useReadStickers = makePerformer(readStickers);

export const useSetStickersAlwaysShow = makePerformer(
  (store, alwaysShow: boolean, callback?: ActionCallback) => {
    const boardId = openBoardId(store.getState());
    const set = actions.annotation.sagaAnnotationAlwaysShow(boardId, Sticker, alwaysShow);
    askFor(store, set, { failed: T('sticker-always-show-failed') }, callback);
  },
);
