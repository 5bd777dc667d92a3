import type { ChannelInfo } from '#core';
import type { CollaboratorUser } from './collaborators';

export interface ControlSituation {
  row: CollaboratorUser;
  /** What is shared, unless it is the open board. */
  folder?: ChannelInfo;
  isWorkspace: boolean;
  isSuggestion: boolean;
  isMe: boolean;
  /** The user made the board or folder. */
  isCreator: boolean;
}

/** What stands at the end of somebody's row. */
export type ParticipantControl = 'owner' | 'forget' | 'remove' | 'leave' | 'permission' | 'nothing';

/** The members of a personal folder all have the same right: they are there or not. */
function personalFolderControl({ row, isSuggestion, isMe, isCreator }: ControlSituation) {
  if (isCreator && !isMe) return isSuggestion ? 'forget' : 'remove';
  if (row.isCreator || isCreator) return 'owner';
  return isMe ? 'leave' : 'nothing';
}

export function participantControl(situation: ControlSituation): ParticipantControl {
  const { row, folder, isWorkspace, isSuggestion } = situation;
  if (folder && !isWorkspace) return personalFolderControl(situation);
  if (isSuggestion) return row.userId === '' ? 'forget' : 'nothing';
  return row.isCreator ? 'owner' : 'permission';
}
