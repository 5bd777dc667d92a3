import { askFor } from '#common/ask-for';
import { actions, type ChannelInfo, makePerformer, type Performing } from '#core';
import { T } from '../../i18n';

/** Takes the user out of a folder that others share. */
export function leaveFolder(store: Performing, { channelId, name: folderName }: ChannelInfo): void {
  askFor(store, actions.channel.sagaLeaveFolder(channelId), {
    failed: T('toast-folder-failed', { id: 'leave', folderName }),
  });
}

export const useLeaveFolder = makePerformer(leaveFolder);
