/**
 * One message, with the single link its reader is to follow.
 */
export interface Mail {
  readonly to: string;
  readonly subject: string;
  readonly link: string;
  readonly sentAt: number;
}
