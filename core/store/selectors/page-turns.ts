import type { AppState } from '../state';

/**
 * Whether an answer may turn the page for the user who has asked for it: not once they have gone on to
 * draw, or to another page or board, or are led by somebody whom they follow.
 */
export function mayTurnPage(asked: AppState, { channel, quill, team }: AppState): boolean {
  const isLed = team.followGuestId !== '' && !team.followPaused;
  const isSameBoard = channel.activeBoard.boardId === asked.channel.activeBoard.boardId;
  return isSameBoard && !isLed && quill.ownWork === asked.quill.ownWork;
}
