import { useEffect, useEffectEvent } from 'react';
import { actions, type DriveAuthCallback, useAppDispatch, useShallowEqualSelector } from '#core';
import { authEvents, authTool } from '#native/auth-tool';
import { useGetAppTokenInLink, useIncomingLinks } from '../accessors';

/** Where the page sends the user back to. */
const RETURN_LINK = 'plim-pad://app_oauth_done';

/** Takes the user to the page on which a cloud drive asks for consent, and tells how that ended. */
export function useDriveConsentWatcher(): void {
  const dispatch = useAppDispatch();
  const { visible, oAuthUrl, callback } = useShallowEqualSelector(
    ({ ui }) => ui.netDriveAuthModalInfo,
  );
  const tokenIn = useGetAppTokenInLink();

  const end = (result: Parameters<DriveAuthCallback>[0]) => {
    callback?.(result);
    dispatch(actions.ui.setNetDriveAuthModalInfo(false));
  };

  useEffect(() => {
    if (visible && oAuthUrl) authTool.authWithUrl(oAuthUrl);
  }, [visible, oAuthUrl]);

  useIncomingLinks((link) => {
    // Other links may be opened meanwhile, such as that of a board.
    if (callback && !link.includes(RETURN_LINK)) return;
    const token = tokenIn(link);
    end({ errMsg: token ? 'success' : 'failed', data: token });
    authTool.closeAuthView();
  });

  const onBrowserClosed = useEffectEvent(() => end({ errMsg: 'failed', errData: 'cancel' }));
  useEffect(() => {
    const subscription = authEvents.addListener('native:safariViewControllerDidFinish', () =>
      onBrowserClosed(),
    );
    return () => subscription.remove();
  }, []);
}
