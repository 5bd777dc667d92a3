import { isWorkspaceTeam, type SmartChannel, SmartChannels } from '#core';

const { ALL_BOARDS, SHARED_WITH_ME, STARRED_BOARDS, DELETED_BOARDS } = SmartChannels;

/** Those that have a row among the channels. What others share is listed in the personal space alone. */
export const smartChannelsOf = (teamId: string): readonly SmartChannel[] =>
  isWorkspaceTeam(teamId)
    ? [ALL_BOARDS, STARRED_BOARDS, DELETED_BOARDS]
    : [ALL_BOARDS, SHARED_WITH_ME, STARRED_BOARDS, DELETED_BOARDS];
