export interface CommentThreadModalProps {
  /** Something lies under the marker to which the thread can be tied. */
  linkable: boolean;
  /** The thread is tied to it. */
  linked: boolean;
}

/** The thread whose marker is active, or the first words of a new one. */
export function CommentThreadModal(_props: CommentThreadModalProps): null {
  return null;
}
