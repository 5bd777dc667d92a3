/*
 * Lists boards by channel, by id and as templates, and reads or stores the choices offered when a
 * board is created. `listBoards` is a dispatcher: it compares the channel id with the smart
 * channels, hands the special ones to `boardListOperations` and asks `/boards` for the rest. Lists
 * of boards are mapped with `api._state` before they are returned, whereas create options and
 * template tags are passed on as the service sends them.
 */
import { type BoardRecord, boardTypes } from '../../../model/boards/board-info';
import { SmartChannelIds } from '../../../model/channels/smart-channels';
import type { CreateOptionData } from '../../../model/create-canvas/options';
import type { RecentCreateOptionList } from '../../../model/create-canvas/recent-options';
import type { TemplateTag } from '../../../model/create-canvas/template-sections';
import {
  type BoardData,
  type BoardList,
  type BoardListData,
  type BoardRecordData,
  mapBoard,
  mapBoardList,
  mapBoardRecord,
} from '../../records/board';
import type { RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import { type BoardsRef, inWorkspace, type TeamRef } from '../refs';
import { boardListOperations } from './channel-lists';

const { RECENT, STARRED_BOARDS, SHARED_WITH_ME, ALL_BOARDS, PRIVATE_BOARDS, DELETED_BOARDS } =
  SmartChannelIds;
/**
 * These channels have their own list in a workspace. Any other id that reaches the check in
 * `listBoards`, such as that of an ordinary folder channel, takes the general request even when a
 * workspace is given. The set is typed by `string` so that `has` accepts an arbitrary channel id.
 */
const workspaceChannels: ReadonlySet<string> = new Set([
  ALL_BOARDS,
  PRIVATE_BOARDS,
  DELETED_BOARDS,
]);

export const boardListingOperations = (api: RequestFrame) => {
  const lists = boardListOperations(api);
  // The arrow function matters: passing `mapBoard` straight to `map` would put the array index
  // where the state belongs.
  const mapBoards = (boards: BoardData[]) => boards.map((board) => mapBoard(board, api._state));

  return {
    listBoards: async (channel: { channelId: string } & Partial<TeamRef>): Promise<BoardList> => {
      const { channelId, teamId } = channel;
      // These three checks come before the workspace check, so the team has no influence on them.
      // Recent boards asked for with `team.1` still lead to `GET /boards/recent`.
      if (channelId === RECENT) return lists._listRecentBoards();
      if (channelId === STARRED_BOARDS) return lists._listStarredBoards();
      if (channelId === SHARED_WITH_ME) return lists._listSharedBoards();
      // The deleted boards of `team.1` go through the workspace list. With the personal team
      // `plim.1` the condition fails and the general request carries both `channel_id` and
      // `team_id`.
      if (inWorkspace(channel) && workspaceChannels.has(channelId)) {
        return lists._listWorkspaceBoards(channel);
      }
      const answer = await api.json<BoardListData>({
        path: '/boards',
        query: { channel_id: channelId, team_id: teamId },
        needs: [channelId],
      });
      return mapBoardList(answer, api._state);
    },

    listPublicTemplates: async (): Promise<BoardList> => {
      const { boards } = await api.json<{ boards: BoardData[] }>({
        path: '/boards/public_templates',
      });
      return { boards: mapBoards(boards).map((board) => ({ ...board, isPublicTemplate: true })) };
    },

    listTeamTemplates: async ({ teamId }: TeamRef): Promise<BoardList> => {
      const { templates } = await api.json<{ templates: BoardData[] }>({
        path: path`/boards/team/${teamId}/templates`,
      });
      // The type is written after the spread, so it replaces whatever `mapBoard` put there.
      return {
        boards: mapBoards(templates).map((board) => ({
          ...board,
          isTeamTemplate: true,
          boardType: boardTypes.TEMPLATE,
        })),
      };
    },

    getBoardByIds: async ({
      boardIds,
      teamId,
    }: BoardsRef & Partial<TeamRef>): Promise<BoardList> => {
      const answer = await api.json<BoardListData>({
        path: '/boards/boards',
        query: { board_ids: boardIds, team_id: teamId },
        needs: [boardIds],
      });
      return mapBoardList(answer, api._state);
    },

    listUserBoardRecords: async (): Promise<BoardRecord[]> => {
      const { records } = await api.json<{ records?: BoardRecordData[] | null }>({
        path: '/boards/records',
      });
      // A missing or null `records` counts as an empty list, so callers can iterate without a
      // check.
      return (records ?? []).map(mapBoardRecord);
    },

    // The reply is dropped, but the request is awaited, so a failure still rejects the promise.
    updateCreateCanvasOption: async (option: CreateOptionData): Promise<void> => {
      await api.request({
        method: 'POST',
        path: '/boards/create-options',
        json: true,
        body: option,
      });
    },

    getRecentCreateOptionList: () =>
      api.json<RecentCreateOptionList>({ path: '/boards/create-options' }),

    getPublicTemplateTagList: () =>
      api.json<{ tags: TemplateTag[] }>({ path: '/boards/public/tags' }),
  };
};
