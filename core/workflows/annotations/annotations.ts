/*
 * Creates, deletes, moves, shows and marks as read the two kinds of annotations, comment threads
 * and stickers, on the service and in the store. A sticker can exist under a local identifier
 * before the service has named it, so its creation, moves and deletion take turns under one name,
 * `placeOf`, and share the link that the creation fills in. Moves and read marks change the store
 * before the request; the other changes wait for the service. Since replies can arrive late, the
 * code compares them with news from the live session and with the board that is open by then.
 */
import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import type { Annotation } from '../../model/annotations/annotation';
import { type AnnotationType, annotationType } from '../../model/annotations/kinds';
import { isLinked, linkOf, toLocalId } from '../../model/annotations/local-ids';
import {
  type AnnotationPosition,
  isSamePlace,
  positionDataToPosition,
  positionEquals,
} from '../../model/annotations/position';
import type { AnnotationCreation, AnnotationMove } from '../../model/annotations/requests';
import { StickerAnnotation } from '../../model/annotations/sticker-annotation';
import { ThreadAnnotation } from '../../model/annotations/thread-annotation';
import type { Avatar } from '../../model/guests/avatar';
import { actions } from '../../store/actions';
import type { AppState } from '../../store/state';
import { isStillOpen, putIfStillOpen } from '../steps/boards';
import { callInTurn } from '../steps/in-turn';
import { readState } from '../steps/state';
import { putOwnChange, withNews } from '../steps/with-news';
import { WorkflowFailure } from '../workflow';
import { annotationWorkflow } from './annotation-workflow';

/**
 * Used as case labels below, so that the compiler narrows the request types and `unknownType`
 * accepts only what no case has handled.
 */
const { CommentThread, Sticker } = annotationType;

const unknownType = (type: never) => new Error(`unknown annotation type ${type}`);

/** The place that waits for a new thread, unless one is open. */
const markedPlace = ({ annotation: { thread } }: AppState) =>
  thread.activeId ? undefined : thread.activePosition;

/**
 * A sticker may be on the canvas already, under a local identifier that the reply is linked to. A thread
 * opens, unless the user has meanwhile turned to something else.
 */
export const addAnnotation = annotationWorkflow<'SAGA_ADD_ANNOTATION'>('addAnnotation', {
  *steps({ creation, user, local }) {
    const { add, delete: remove } = actions.annotation;
    // Noted before the request, to be compared with the marked place after the reply.
    const place = markedPlace(yield* readState());
    try {
      const { reply: annotation, news } = yield* withNews(
        createAnnotation(creation, user, local?.id),
        ['ANNOTATION_DELETE', 'ANNOTATION_SET_ANNOTATIONS'],
        ({ annoType }) => annoType === creation.type,
      );
      // A whole new list settles the matter for each annotation, while a deletion counts only if
      // it names this one. Adding it after either could double it or bring it back.
      const isTold = news.some(
        (told) => told.type === 'ANNOTATION_SET_ANNOTATIONS' || told.id === annotation.id,
      );
      // Looks at the state again: if the user marked place 1 and has since marked place 9 or
      // opened a thread, the new one is added without opening.
      const opens = !local && isSamePlace(place, markedPlace(yield* readState()));
      if (!isTold) yield* putIfStillOpen(creation.boardId, add(annotation, opens, local?.id));
      return annotation;
    } catch (error) {
      // Without a local sticker there is nothing on the canvas to take back.
      if (!local) throw error;
      // Only the reply was lost if the live session has told of the sticker.
      const { sticker } = (yield* readState()).annotation;
      // The local sticker itself bears this identifier, so finding it proves nothing alone. Only
      // the link shows that the service knows it.
      const told = isLinked(local.id) && sticker.annotations.find(({ id }) => id === local.id);
      if (told) return told;
      // The creation failed for all that is known here, so the sticker put up in advance has to go
      // before the caller hears of the error.
      yield* put(remove(local.type, local.id));
      throw error;
    }
  },
  log: 'AnnotationSaga create annotation error: ',
});

function* createAnnotation(
  creation: AnnotationCreation,
  creator: Avatar,
  localId?: string,
): SagaGenerator<Annotation> {
  switch (creation.type) {
    case CommentThread: {
      if (localId) throw new Error('local thread not supported');
      const { thread } = yield* call(getApi().addAnnotationThread, creation);
      return ThreadAnnotation.fromResponseData(thread, creator);
    }
    case Sticker: {
      const body = { ...creation.body, ...(localId && { local_id: localId }) };
      const link = linkOf(localId ?? '');
      // The link is filled in within the turn. A move or deletion of the same sticker that queued
      // up behind it therefore finds `serverId` when it starts.
      const ask = async () => {
        const { sticker } = await getApi().addAnnotationSticker({ ...creation, body });
        link.serverId = sticker.sticker_id;
        return sticker;
      };
      // The user may move it before the service has a name for it.
      const sticker = yield* localId ? callInTurn(placeOf(localId), ask) : call(ask);
      return StickerAnnotation.fromResponseData(sticker, creator);
    }
    default:
      throw unknownType(creation.type);
  }
}

export const deleteAnnotation = annotationWorkflow<'SAGA_DELETE_ANNOTATION'>('deleteAnnotation', {
  *steps({ select }) {
    // Called only after the service has agreed, so a failed deletion leaves the annotation in the
    // store.
    const remove = (id: string) =>
      putIfStillOpen(select.boardId, actions.annotation.delete(select.type, id));
    switch (select.type) {
      case CommentThread:
        yield* call(getApi().deleteAnnotationThread, select);
        return yield* remove(select.threadId);
      case Sticker: {
        const id = select.stickerId;
        const link = linkOf(id);
        // `serverId` is read when the turn comes, not when the user deletes: a creation still
        // under way fills it in first. If that creation failed, there is no name to delete under,
        // and this throws instead of sending the local one.
        const ask = async () => {
          if (!link.serverId) throw new Error('local sticker not linked');
          await getApi().deleteAnnotationSticker({ ...select, stickerId: link.serverId });
        };
        // The user may delete it before the service has a name for it.
        yield* callInTurn(placeOf(id), ask);
        return yield* remove(id);
      }
      default:
        throw unknownType(select);
    }
  },
  log: 'AnnotationSaga delete annotation error: ',
});

/** The annotation stays where the user put it, also when the service refuses. */
export const moveAnnotation = annotationWorkflow<'SAGA_MOVE_ANNOTATION'>('moveAnnotation', {
  *steps({ move }) {
    const position = positionDataToPosition(move.body);
    switch (move.type) {
      case CommentThread: {
        const id = move.threadId;
        // Before the request, so that the record has the new place even if the reply is late or
        // never comes.
        yield* putInPlace(move, id);
        const ask = () => getApi().moveAnnotationThread(move);
        const { thread } = yield* callInTurn(placeOf(id), ask);
        // The time of the change comes from the service, and is taken over only if the annotation
        // is still where this move put it.
        yield* changeHeld(CommentThread, id, stillAt(position, thread.update_at));
        return thread;
      }
      case Sticker: {
        const id = move.stickerId;
        yield* putInPlace(move, id);
        const link = linkOf(id);
        // The link is looked up when the turn comes, as the creation may have filled it in by
        // then. Without a `serverId` the identifier of the move itself is sent.
        const ask = () =>
          getApi().moveAnnotationSticker({ ...move, stickerId: link.serverId || id });
        const { sticker } = yield* callInTurn(placeOf(id), ask);
        yield* changeHeld(Sticker, id, stillAt(position, sticker.update_at));
        return sticker;
      }
      default:
        throw unknownType(move);
    }
  },
  log: 'AnnotationSaga moveAnnotation error: ',
  // The key keeps moves of different annotations apart. Of several unanswered moves of the same
  // one, only the last needs to arrive: after 5 and then 7, the service hears 7.
  repeatsUntilAnswered: ({ move }) => idOfMoved(move),
});

/**
 * Goes through `toLocalId`, so that requests for one sticker line up in the same queue under
 * either of its identifiers.
 */
const placeOf = (id: string) => `place of ${toLocalId(id)}`;
const idOfMoved = (move: AnnotationMove) =>
  move.type === CommentThread ? move.threadId : toLocalId(move.stickerId);

/** The service is still to hear of it when another board has been opened meanwhile. */
function* putInPlace(move: AnnotationMove, id: string) {
  const position = positionDataToPosition(move.body);
  const isHeld = yield* changeHeld(move.type, id, () => ({ position }));
  // An annotation that is missing although its board is open stops the move before anything is
  // sent. If another board is open, its absence is expected and the request still goes out.
  if (isHeld || !(yield* isStillOpen(move.boardId))) return;
  throw new WorkflowFailure({ data: new Error(`moving target not found ${id}`) });
}

type Placed = Pick<Annotation, 'position' | 'updateAt'>;

/** An annotation that is elsewhere by now keeps its time, or the live session's news would count as old. */
const stillAt =
  (position: AnnotationPosition, time: number) =>
  (held: Placed): Partial<Placed> =>
    positionEquals(held.position, position) ? { updateAt: new Date(time) } : {};

/** Changes the record only: the canvas, where the user moves annotations, is ahead of it. */
function* changeHeld(
  type: AnnotationType,
  id: string,
  fieldsOf: (held: Placed) => Partial<Placed>,
) {
  const { annotation } = yield* readState();
  // Both sides are converted, so a sticker is found whether it is named by its local identifier or
  // by the service's.
  const isMeant = (held: Annotation) => toLocalId(held.id) === toLocalId(id);
  // The held object may be in use elsewhere, so the change goes into a clone. Other annotations
  // stay the same objects.
  const change = <Held extends Annotation>(held: Held) =>
    isMeant(held) ? Object.assign(held.clone(), fieldsOf(held)) : held;
  const { thread, sticker } = annotation;
  const isThread = type === CommentThread;
  // Nothing is dispatched when no annotation matches, and `putInPlace` relies on the `false`.
  if (!(isThread ? thread : sticker).annotations.some(isMeant)) return false;
  // The same type of action counts as news in `addAnnotation`, hence `putOwnChange` here and not a
  // plain `put`.
  yield* putOwnChange(
    isThread
      ? actions.annotation.setAnnotations(CommentThread, thread.annotations.map(change))
      : actions.annotation.setAnnotations(Sticker, sticker.annotations.map(change)),
  );
  return true;
}

export const setAnnotationAlwaysShow = annotationWorkflow<'SAGA_ANNOTATION_ALWAYS_SHOW'>(
  'setAnnotationAlwaysShow',
  {
    *steps({ boardId, annoType, alwaysShow }) {
      const ask = () => showRequest(annoType, alwaysShow)(boardId);
      // Quick switching on and off reaches the service in the order of the clicks. Type and board
      // are in the name, so threads and stickers do not wait for each other.
      yield* callInTurn(`${annoType} shown on ${boardId}`, ask);
      yield* putIfStillOpen(boardId, actions.annotation.setAlwaysShow(annoType, alwaysShow));
    },
    log: 'AnnotationSaga set always show error: ',
  },
);

/**
 * Returns the method without calling it; the caller passes the board. Showing and hiding are
 * separate requests, so the flag chooses between them.
 */
function showRequest(type: AnnotationType, alwaysShow: boolean) {
  const api = getApi();
  switch (type) {
    case CommentThread:
      return alwaysShow ? api.setThreadsAlwaysShow : api.unsetThreadsAlwaysShow;
    case Sticker:
      return alwaysShow ? api.setStickersAlwaysShow : api.unsetStickersAlwaysShow;
    default:
      throw unknownType(type);
  }
}

export const readStickers = annotationWorkflow<'SAGA_STICKERS_READ'>('readStickers', {
  *steps({ stickersRead }) {
    const readRecord = { readUntil: stickersRead.body.read_until, readAt: new Date() };
    // Set before the request and again with each repeat, so the stickers count as read at once,
    // and still do after the session has sent an older record.
    yield* putIfStillOpen(stickersRead.boardId, actions.sticker.setReadRecord(readRecord));
    yield* call(getApi().readStickers, stickersRead);
  },
  log: 'Read stickers error: ',
  repeatsUntilAnswered: ({ stickersRead }) => stickersRead.boardId,
});
