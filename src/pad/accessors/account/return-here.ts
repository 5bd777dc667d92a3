import { actions, type Performing, SmartChannelIds } from '#core';

/** Whoever is signed in next, without somebody signing out, begins where the user is now. */
export function returnHere({
  dispatch,
  getState,
}: Pick<Performing, 'dispatch' | 'getState'>): void {
  const { ui, channel, quill } = getState();
  const place = { boardId: channel.activeBoard.boardId, pageId: quill.activePageId };
  dispatch(
    actions.ui.setLandingInfo({
      channelId: SmartChannelIds.PRIVATE_BOARDS,
      ...(!ui.homeVisible && place),
    }),
  );
}
