import type { ChannelInfo } from '#core';

export interface JoinCodeInfo {
  /** When the code came, in milliseconds. */
  readonly time: number;
  /** With hyphens, as people read it. */
  readonly code: string;
}

export interface ShareData {
  type: 'activeBoard' | 'activeFolder' | 'selectedFolder';
  folder?: ChannelInfo;
  lastRequestCodeInfo: JoinCodeInfo | null;
}

interface ShareModalProps {
  /** The dialog is shown for as long as there is something to share. */
  shareData: ShareData | null;
  onRequestClose: () => void;
}

/** Invites people to a board or folder, by their addresses, a link or a join code. */
export function ShareModal(_: ShareModalProps): null {
  return null;
}
