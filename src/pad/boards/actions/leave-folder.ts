import { actions, type ChannelInfo, makePerformer, type Performing } from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';

/** Takes the user out of a folder that others share. */
export function leaveFolder({ dispatch }: Performing, folder: ChannelInfo): void {
  const { channelId, name: folderName } = folder;
  dispatch(
    actions.channel.sagaLeaveFolder(channelId, undefined, ({ errMsg }) => {
      if (errMsg !== 'success') showToast(T('toast-folder-failed', { id: 'leave', folderName }));
    }),
  );
}

export const useLeaveFolder = makePerformer(leaveFolder);
