/*
 * Answers the handover of a device by storing where the user shall land and then the access token
 * of the new sign-in.
 */
import { Log } from '../../base/logging/log';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import { auth } from '../../store/actions/auth';
import { ui } from '../../store/actions/ui';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';

/** The service hands a device over to a user who approved it elsewhere. */
export class ControlEventHandler extends LiveEventHandler {
  protected readonly listeners: LiveListeners = {
    ctrl_set_impersonation: ({ dispatch }, impersonation) => {
      const channelId = SmartChannelIds.RECENT;
      const boardId = impersonation.getBoardId();
      Log.info(
        `Received SetImpersonation. Will reset auth with landing channel ${channelId} and board ${boardId}.`,
      );
      // The landing place goes first, so that it is in the state by the time the new token takes
      // effect. Without a token nothing but the landing place changes.
      dispatch(ui.setLandingInfo({ channelId, boardId }));
      const accessToken = impersonation.getAccessToken();
      if (accessToken) dispatch(auth.setAccessToken(accessToken));
    },
  };
}
