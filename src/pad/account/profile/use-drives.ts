import { actions, type DriveSource, makePerformer } from '#core';
import { connectDrive } from '../drives/connect-drive';

/** The drives that can be connected, in the order in which they are offered. */
export const driveInfos = ['onedrive', 'google', 'dropbox', 'box'] as const satisfies DriveSource[];

const useAskToDisconnect = makePerformer(({ dispatch }, provider: DriveSource) => {
  dispatch(actions.ui.setDisconnectAppConfirmModal(true, provider));
});

export const useDriveManagerModalHelper = () => ({
  onConnectPress: connectDrive,
  onDisconnectPress: useAskToDisconnect(),
});
