/*
 * Picks the device's request by the kind of the active channel: folders, templates and the rest
 * are asked for in different ways. With no copies at hand or no active channel the list is empty.
 */
import { apiDispatcher } from '../../api/current-api';
import type { BoardInfo } from '../../model/boards/board-info';
import { isFolderChannel, isTemplatesChannel } from '../../model/channels/channel-kinds';
import { getActiveChannel, getActiveTeam } from '../../store/selectors';
import type { AppState } from '../../store/state';

/** The boards of the active channel as the device knows them. */
export async function listCopies(state: AppState): Promise<BoardInfo[]> {
  const { copies } = apiDispatcher;
  const channel = getActiveChannel(state);
  if (!copies || !channel) return [];
  const { channelId } = channel;
  const teamId = getActiveTeam(state)?.teamId;
  if (isFolderChannel(channel)) {
    return (await copies.listFolderBoards({ folderId: channelId, teamId: channel.teamId })).boards;
  }
  const { boards } = await copies.listBoards({ channelId, teamId });
  // The templates channel gets its own boards first, then the public templates; if either request
  // fails, the whole call does.
  if (!isTemplatesChannel(channelId)) return boards;
  return [...boards, ...(await copies.listPublicTemplates()).boards];
}
