/*
 * Builds the link to the open page from the store's state, then copies it or hands it to the
 * device's sharing. Both handlers take it from boardLink, so they give out the same address.
 */
import {
  getServerConfig,
  isAllFolderChannel,
  Log,
  makePerformer,
  type Performing,
  RudderStackEvent,
  RudderStackReporter,
  SmartChannelIds,
} from '#core';
import { clipboard } from '#native/device/clipboard';
import { padTool } from '#native/pad-tool';
import { T } from '../../../i18n';
import { showToast } from '../../../kit';

/** The address of the open page; empty when there is none that others could find. */
export function boardLink({ getState }: Pick<Performing, 'getState'>): string {
  const { channel, quill } = getState();
  const { domain } = getServerConfig();
  const { boardId } = channel.activeBoard;
  if (!domain || !channel.activeChannelId || !boardId) return '';
  // All folders together are a list of the application's own.
  const isOfService = !isAllFolderChannel(channel.activeChannelId);
  // The list of all folders has no address for others, so the id of the private boards takes its
  // place.
  const channelId = isOfService ? channel.activeChannelId : SmartChannelIds.PRIVATE_BOARDS;
  // No slash is put after the domain, so the configured value has to end with one: "D/" with
  // folder c, board b and page p gives "D/c/b/p".
  return `${domain}${channelId}/${boardId}/${quill.activePageId}`;
}

export const useCopyLinkHandler = makePerformer((store: Performing) => {
  const link = boardLink(store);
  // Without a link nothing is reported, the clipboard keeps its content and no toast claims a
  // copy.
  if (!link) return;
  const { boardId, shareType } = store.getState().channel.activeBoard;
  const action = RudderStackEvent.shareEventActions.COPY_LINK;
  RudderStackReporter.shareReporter.report({
    action,
    linkOrCode: link,
    boardId,
    boardShareType: shareType,
  });
  clipboard.setString(link);
  showToast({ text: T('toast-link-copied'), withCheck: true });
});

/**
 * A failure is only logged; the user gets no message from here.
 */
export const useShareToAppsHandler = makePerformer((store: Performing) => {
  padTool
    .shareLink(boardLink(store))
    .catch((error) => Log.errorNR('Share link to apps error occur: ', error));
});
