import { type AnnotationType, annotationType } from './kinds';
import { type AnnotationPosition, type PositionData, positionToData } from './position';

interface OnPage {
  boardId: string;
  pageId: string;
}

/** Asks the service to create an annotation. */
export interface AnnotationCreation extends OnPage {
  type: AnnotationType;
  body: PositionData & {
    message: string;
    /** Lets the service's answer be matched with the sticker that is already shown. */
    local_id?: string;
  };
}

export interface ThreadRequest<Body> extends OnPage {
  type: typeof annotationType.CommentThread;
  threadId: string;
  body: Body;
}

export interface StickerRequest<Body> extends OnPage {
  type: typeof annotationType.Sticker;
  stickerId: string;
  body: Body;
}

/** Names one annotation in a request to the service, with what is to change. */
export type AnnotationRequest<Body = unknown> = ThreadRequest<Body> | StickerRequest<Body>;

export type AnnotationSelect = AnnotationRequest<Record<string, never>>;
export type AnnotationMove = AnnotationRequest<PositionData>;

function createRequest<Body>(
  type: AnnotationType,
  page: OnPage,
  id: string,
  body: Body,
): AnnotationRequest<Body> {
  return type === annotationType.CommentThread
    ? { type, ...page, threadId: id, body }
    : { type, ...page, stickerId: id, body };
}

export function createSelect(
  type: AnnotationType,
  boardId: string,
  pageId: string,
  id: string,
): AnnotationSelect {
  return createRequest(type, { boardId, pageId }, id, {});
}

export function createMove(
  type: AnnotationType,
  boardId: string,
  pageId: string,
  id: string,
  position: AnnotationPosition,
): AnnotationMove {
  return createRequest(type, { boardId, pageId }, id, positionToData(position));
}
