import { actions, type DriveSource, makePerformer, NetDrive, netDriveApi } from '#core';
import { tellSetUpFailure } from '../drives/set-up-failure';

/** The drives that can be connected, in the order in which they are offered. */
export const driveInfos = ['onedrive', 'google', 'dropbox', 'box'] as const satisfies DriveSource[];

/** The list of connected drives follows by itself. */
function connect(provider: DriveSource): void {
  netDriveApi
    .netDriveSetup({ provider, platform: NetDrive.oauthPlatforms.IPAD })
    .catch(tellSetUpFailure);
}

const useAskToDisconnect = makePerformer(({ dispatch }, provider: DriveSource) => {
  dispatch(actions.ui.setDisconnectAppConfirmModal(true, provider));
});

export const useDriveManagerModalHelper = () => ({
  onConnectPress: connect,
  onDisconnectPress: useAskToDisconnect(),
});
