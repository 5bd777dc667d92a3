/** What the user does with comments. The bar of comment mode shows it, and leads back from it. */
export const COMMENT_STATE = {
  NONE: 'NONE',
  ADD: 'ADD',
  REPLY: 'REPLY',
  EDIT: 'EDIT',
  UNATTACHED: 'UNATTACHED',
} as const;

export type CommentState = keyof typeof COMMENT_STATE;
