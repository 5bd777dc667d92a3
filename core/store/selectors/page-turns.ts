import { isSamePlace } from '../../model/annotations/position';
import type { AppState } from '../state';

/** Somebody else decides what the user sees. */
export const isLed = ({ team }: AppState): boolean =>
  team.followGuestId !== '' && !team.followPaused;

/** Where the user writes a comment, or has a sticker in hand. */
const markedPlace = ({ annotation: { thread, sticker } }: AppState) =>
  thread.activePosition ?? sticker.activePosition;

/** Whether the user has drawn, written or turned to a page since then, or since the board was opened. */
export function hasGoneOn(now: AppState, since?: AppState): boolean {
  const place = markedPlace(now);
  const isWriting = place !== null && !isSamePlace(place, since && markedPlace(since));
  return isWriting || now.quill.ownWork !== (since?.quill.ownWork ?? 0);
}

/**
 * Whether an answer may turn the page for the user who has asked for it: not once they have gone on to
 * something else, or to another board, or are led by somebody whom they follow.
 */
export function mayTurnPage(asked: AppState, now: AppState): boolean {
  const isSameBoard = now.channel.activeBoard.boardId === asked.channel.activeBoard.boardId;
  return isSameBoard && !isLed(now) && !hasGoneOn(now, asked);
}
