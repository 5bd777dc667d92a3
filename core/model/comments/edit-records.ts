/** What a user is changing about the comments of a page. */
export class CommentBasic {
  threadId = '';
  boardId: string;
  pageId: string;

  constructor(boardId: string, pageId: string) {
    this.boardId = boardId;
    this.pageId = pageId;
  }
}

export class EditThread extends CommentBasic {
  message = '';
  x = 0;
  y = 0;
  offsetX = 0;
  offsetY = 0;
  magnetId = '';
}

export class EditComment extends CommentBasic {
  message = '';
  commentId = '';
}

export class ReadThread extends CommentBasic {
  readUntil = 0;
}
