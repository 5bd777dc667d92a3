/*
 * Sorts what a client reports about itself. A change of board goes to show and a call to setCall,
 * which answer for their own messages; the rest goes through note, which stores it on the guest
 * and corrects it in place. Only events that note accepts are passed on to the guest's company,
 * and the others are dropped without an answer.
 */
import { FARTHEST } from '#drawing';
import * as pb from '#protocol';
import { setCall } from './calls';
import type { Guest } from './guest';
import { type Live, tell } from './live';
import { show } from './presence';

/** Passes on what a client tells of itself to those who see it. */
export function receivePresence(live: Live, guest: Guest, event: pb.GuestEvent): void {
  const shown = event.getSetGuestBoard();
  const call = event.getSetSpotlightAction();
  if (shown) show(live, guest, { boardId: shown.getBoardId(), pageId: shown.getPageId() });
  else if (call) setCall(live, guest, call);
  else if (note(guest, event)) {
    // This is the very event that note has just rewritten, so it must not be passed on before note
    // has run.
    const message = new pb.PlimMessage().setGuestId(guest.id).setGuestEvent(event);
    tell(live, guest.company, message);
  }
}

/** No identifier is longer. */
const LONGEST_IDENTIFIER = 64;
/**
 * A text of 64 characters is kept and one of 65 becomes empty. It is not cut short, since a
 * shortened identifier could be mistaken for another one.
 */
const identifier = (text: string) => (text.length <= LONGEST_IDENTIFIER ? text : '');

/**
 * Keeps what a guest tells, and fills in who tells it: nobody speaks for somebody else. Says
 * false to what is not for clients to tell.
 */
function note(guest: Guest, event: pb.GuestEvent): boolean {
  // The board and page come from where the service has placed the guest, so a client cannot report
  // from a board that it has no right to.
  const { place } = guest;
  const boardId = place.board?.id ?? '';

  const channel = event.getSetGuestChannel();
  if (channel) {
    guest.channelId = identifier(channel.getChannelId());
    channel.setGuestId(guest.id).setChannelId(guest.channelId);
    return true;
  }
  const folder = event.getSetGuestFolder();
  if (folder) {
    // Channel and folder share one field, so whichever was told last replaces the other.
    guest.channelId = identifier(folder.getFolderId());
    folder.setGuestId(guest.id).setFolderId(guest.channelId);
    return true;
  }
  const action = event.getSetGuestAction();
  if (action) {
    guest.action = action.getGuestAction();
    action.setGuestId(guest.id).setBoardId(boardId).setPageId(place.pageId);
    return true;
  }
  const following = event.getSetGuestFollowee();
  if (following) {
    const followeeId = following.getFolloweeId();
    // Only another guest in the same company can be followed. Following oneself or somebody out of
    // sight is passed on as following nobody.
    const isSeen = [...guest.company].some((other) => other !== guest && other.id === followeeId);
    guest.followeeId = isSeen ? followeeId : '';
    following.setGuestId(guest.id).setFolloweeId(guest.followeeId);
    return true;
  }
  const viewport = event.getUpdateGuestViewport();
  if (viewport) {
    const rect = {
      left: viewport.getLeft(),
      top: viewport.getTop(),
      right: viewport.getRight(),
      bottom: viewport.getBottom(),
    };
    // The test is written so that NaN fails it too, as no comparison with NaN holds. An edge of
    // exactly FARTHEST passes. On failure the guest keeps its former viewport.
    if (!Object.values(rect).every((edge) => Math.abs(edge) <= FARTHEST)) return false;
    guest.viewport = { pageId: identifier(viewport.getPageId()), rect };
    viewport.setGuestId(guest.id).setBoardId(boardId).setPageId(guest.viewport.pageId);
    return true;
  }
  return false;
}
