/*
 * Holds one comment as a record that is built from REST data, whose times are in milliseconds, or
 * from a protocol message, whose times are in nanoseconds. Both factories take the creator from
 * the caller as a finished Avatar and leave editAt and resolved at their defaults.
 */
import type * as pb from '#protocol';
import type { FieldsOf } from '../fields';
import { Avatar } from '../guests/avatar';
import { pbTimestampToDate } from '../message-time';

/** A comment as the REST API writes it. */
export interface CommentData {
  thread_id: string;
  comment_id: string;
  /** Milliseconds. */
  created_at: number;
  message: string;
  order: number;
}

/** A reply in a comment thread. */
export class ThreadComment {
  threadId = '';
  commentId = '';
  creator = new Avatar();
  createdAt = new Date();
  message = '';
  editAt = new Date();
  /**
   * Stays -1 until an order is given; ThreadAnnotation.readOrder then counts the comment as 0.
   */
  order = -1;
  resolved = false;

  constructor(fields: FieldsOf<ThreadComment> = {}) {
    // Runs after the field defaults are set, so given fields win, even one given as undefined.
    Object.assign(this, fields);
  }

  static fromResponseData(data: CommentData, creator: Avatar): ThreadComment {
    return new ThreadComment({
      threadId: data.thread_id,
      commentId: data.comment_id,
      creator,
      createdAt: new Date(data.created_at),
      message: data.message,
      order: data.order,
    });
  }

  static fromPbData(info: pb.CommentInfo, threadId: string, creator: Avatar): ThreadComment {
    return new ThreadComment({
      threadId,
      commentId: info.getCommentId(),
      creator,
      createdAt: pbTimestampToDate(info.getCreatedAt()),
      message: info.getMsg(),
      order: info.getOrder(),
    });
  }

  clone(): ThreadComment {
    // A shallow copy: creator and the dates are shared with the original.
    return new ThreadComment(this);
  }
}
