import type { ChannelInfo } from '#core';

export interface JoinCodeInfo {
  /** When the code came, in milliseconds. */
  readonly time: number;
  /** With hyphens, as people read it. */
  readonly code: string;
}

/** What is to be shared. */
export type ShareData =
  | { readonly type: 'activeBoard'; readonly lastRequestCodeInfo: JoinCodeInfo | null }
  | { readonly type: 'activeFolder' }
  | { readonly type: 'selectedFolder'; readonly folder: ChannelInfo };
