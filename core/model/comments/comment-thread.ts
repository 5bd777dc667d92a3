import type { FieldsOf } from '../fields';
import { Avatar } from '../guests/avatar';

/** How far a user has read a thread; the time in milliseconds. */
export class ThreadRecord {
  thread_id = '';
  /** The order of the last comment read. */
  read_until = 0;
  read_at = 0;

  constructor(fields: Partial<ThreadRecord> = {}) {
    Object.assign(this, fields);
  }
}

/** A reply in a thread of the older comment service; times in milliseconds. */
export class Comment {
  thread_id = '';
  comment_id = '';
  creator = new Avatar();
  created_at = 0;
  message = '';
  resolved = false;
  order = -1;
  edit_at = 0;

  constructor(fields: FieldsOf<Comment> = {}) {
    Object.assign(this, fields);
  }

  clone(): Comment {
    return new Comment(this);
  }
}

/**
 * A comment thread as the older comment service names things; times in milliseconds.
 * Whoever changes one that the state holds changes a clone and puts it in its place.
 */
export class CommentThread {
  page_id = '';
  thread_id = '';
  creator = new Avatar();
  created_at = 0;
  x = 0;
  y = 0;
  magnet_id = '';
  message = '';
  order = -1;
  resolved = false;
  /** Who takes part. */
  users: Avatar[] = [];
  comments: Comment[] = [];
  readRecord: ThreadRecord | null = new ThreadRecord();
  edit_at = 0;
  update_at = 0;
  offset_x = 0;
  offset_y = 0;

  constructor(fields: FieldsOf<CommentThread, 'readOrder' | 'isRead'> = {}) {
    Object.assign(this, fields);
  }

  /** The order up to which there is something to read. */
  get readOrder(): number {
    return Math.max(this.comments.at(-1)?.order ?? 0, this.readRecord?.read_until ?? 0);
  }

  get isRead(): boolean {
    return this.readRecord !== null && this.readRecord.read_until >= this.readOrder;
  }

  clone(): CommentThread {
    return new CommentThread(this);
  }
}
