import { getApi } from '../../api/current-api';
import type { BoardInfo } from '../../model/boards/board-info';
import type { ChannelInfo } from '../../model/channels/channel-info';
import { isTemplatesChannel } from '../../model/channels/channel-kinds';
import { SmartChannelIds } from '../../model/channels/smart-channels';
import type { AppState } from '../../store/state';

/**
 * Finds the boards that the service has made for the user from now on and that nobody has heard of: they may stand
 * for an answer that got lost.
 */
export function watchForLostBoards(
  { channel }: AppState,
  teamId?: string,
  dist?: ChannelInfo,
): () => Promise<BoardInfo[]> {
  // The service tells times in whole seconds.
  const earliest = Math.floor(Date.now() / 1000) * 1000;
  const { activeBoard, boards, cachedBoards } = channel;
  const listed = [activeBoard, ...boards, ...[...cachedBoards.values()].flat()];
  const known = new Set(listed.map(({ boardId }) => boardId));
  const { ALL_BOARDS, TEMPLATES } = SmartChannelIds;
  const channelId = isTemplatesChannel(dist?.channelId) ? TEMPLATES : ALL_BOARDS;
  return async () => {
    const now = await getApi('plim').listBoards({ channelId, teamId });
    return now.boards.filter(
      ({ boardId, isCreator, createdAt = 0 }) =>
        isCreator && createdAt >= earliest && !known.has(boardId),
    );
  };
}
