import type * as pb from '#protocol';
import type { FieldsOf } from '../fields';
import type { Avatar } from '../guests/avatar';
import { pbTimestampToDate } from '../message-time';
import { AnnotationBase } from './annotation-base';
import { annotationType } from './kinds';
import { type PositionData, pbInfoToPosition, positionDataToPosition } from './position';
import type { ThreadComment } from './thread-comment';

/** How far the user has read a thread. */
export interface ThreadReadRecord {
  threadId: string;
  /** The order of the last comment read. */
  readUntil: number;
  readAt: Date;
}

/** A thread as the REST API writes it; times in milliseconds. */
export interface ThreadData extends PositionData {
  page_id: string;
  thread_id: string;
  created_at: number;
  update_at: number;
  edit_at: number;
  message: string;
  order: number;
  resolved: boolean;
}

type ThreadFields = FieldsOf<ThreadAnnotation, 'type' | 'latestComment' | 'readOrder' | 'isRead'>;

/** What a thread holds beside its own data; the creator alone takes part unless told. */
type ThreadContent = Pick<ThreadFields, 'users' | 'comments' | 'readRecord'>;

/** A comment thread on a page. */
export class ThreadAnnotation extends AnnotationBase {
  readonly type = annotationType.CommentThread;
  message = '';
  editAt = new Date();
  /** The number that the service gives the thread. */
  order = -1;
  resolved = false;
  /** Who takes part. */
  users: Avatar[] = [];
  comments: ThreadComment[] = [];
  readRecord: ThreadReadRecord | null = null;

  constructor(fields: ThreadFields = {}) {
    super();
    Object.assign(this, fields);
  }

  static fromResponseData(
    data: ThreadData,
    creator: Avatar,
    { users = [creator], comments = [], readRecord = null }: ThreadContent = {},
  ): ThreadAnnotation {
    return new ThreadAnnotation({
      id: data.thread_id,
      pageId: data.page_id,
      position: positionDataToPosition(data),
      creator,
      createdAt: new Date(data.created_at),
      updateAt: new Date(data.update_at),
      editAt: new Date(data.edit_at),
      message: data.message,
      order: data.order,
      resolved: data.resolved,
      users,
      comments,
      readRecord,
    });
  }

  static fromPbData(
    info: pb.ThreadInfo,
    pageId: string,
    creator: Avatar,
    { users = [creator], comments = [], readRecord = null }: ThreadContent = {},
  ): ThreadAnnotation {
    return new ThreadAnnotation({
      id: info.getThreadId(),
      pageId,
      position: pbInfoToPosition(info),
      creator,
      createdAt: pbTimestampToDate(info.getCreatedAt()),
      updateAt: pbTimestampToDate(info.getUpdateAt()),
      editAt: pbTimestampToDate(info.getEditAt()),
      message: info.getMsg(),
      order: info.getOrder(),
      resolved: info.getResolved(),
      users,
      comments,
      readRecord,
    });
  }

  get latestComment(): ThreadComment | undefined {
    return this.comments.at(-1);
  }

  /** The order up to which there is something to read. */
  get readOrder(): number {
    return Math.max(this.latestComment?.order ?? 0, this.readRecord?.readUntil ?? 0);
  }

  get isRead(): boolean {
    return this.readRecord !== null && this.readRecord.readUntil >= this.readOrder;
  }

  /** Records arrive out of order; only one that reaches further counts. */
  acceptsReadRecord(record: ThreadReadRecord): boolean {
    return this.readRecord === null || this.readRecord.readUntil < record.readUntil;
  }

  hasUser(userId: string): boolean {
    return this.users.some((user) => user.userId === userId);
  }

  hasComment(commentId: string): boolean {
    return this.comments.some((comment) => comment.commentId === commentId);
  }

  clone(): ThreadAnnotation {
    return new ThreadAnnotation(this);
  }
}
