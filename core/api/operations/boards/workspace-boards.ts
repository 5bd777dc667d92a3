/*
 * Builds the requests for boards and templates that belong to a workspace. The team, and often the
 * folder, is part of the path, written by `workspacePlace` or directly. Ordinary boards and
 * templates have separate paths, and the channel decides between them when something is created or
 * deleted. New boards are mapped with the place from the request and then given their type,
 * whereas cloning and deleting return replies.
 */
import { type BoardInfo, boardTypes } from '../../../model/boards/board-info';
import { isTemplatesChannel, isTrashChannel } from '../../../model/channels/channel-kinds';
import { type BoardData, mapBoard } from '../../records/board';
import type { Reply, RequestFrame } from '../../request/request-frame';
import { path } from '../../request/url';
import {
  type BoardRef,
  type BoardsRef,
  type FolderRef,
  type TeamRef,
  workspacePlace,
} from '../refs';
import type { BoardCreation, PdfBoardCreation } from './board-creation';

/**
 * Makes `teamId` mandatory even where `Args` has it as optional, so these operations can't be
 * called without a team.
 */
type InWorkspace<Args> = Args & TeamRef;

/** The workspace side of creating, copying, deleting and restoring boards. */
export const workspaceBoardOperations = (api: RequestFrame) => {
  // Folder and team come from the request and not from the answer. The type follows the spread so
  // that it overrides the mapped one.
  const normalBoard = (board: BoardData, { folderId, teamId }: TeamRef & Partial<FolderRef>) => ({
    ...mapBoard(board, api._state, folderId, teamId),
    boardType: boardTypes.NORMAL,
  });

  // The callback gets a list of ids and describes the request for them: templates `a` and `b` go
  // out together as `template_ids=a,b`.
  const deleteWorkspaceTemplates = ({ boardIds, teamId }: InWorkspace<BoardsRef>) =>
    api.deleteEach(boardIds, (ids) => ({
      path: path`/boards/team/${teamId}/templates`,
      query: { template_ids: ids },
      json: true,
    }));

  // The folder doesn't influence the request, whose path has the team alone; it is used for
  // mapping the answer.
  const createWorkspaceTemplate = async (
    template: InWorkspace<BoardCreation>,
  ): Promise<BoardInfo> => {
    const answer = await api.json<{ template: BoardData }>({
      method: 'POST',
      path: path`/boards/team/${template.teamId}/templates`,
      json: true,
      body: {
        board_name: template.boardName ?? '',
        background_color: template.backgroundColor,
        share_type: template.shareType,
      },
    });
    return {
      ...mapBoard(answer.template, api._state, template.folderId, template.teamId),
      isTeamTemplate: true,
      boardType: boardTypes.TEMPLATE,
    };
  };

  return {
    createWorkspaceTemplate,

    createWorkspaceBoard: async (board: InWorkspace<BoardCreation>): Promise<BoardInfo> => {
      // This check has to come first: with a folder and the templates channel, `team.1` still gets
      // `POST /boards/team/team.1/templates`, not a board in the folder.
      if (isTemplatesChannel(board.channelId)) return createWorkspaceTemplate(board);
      // For team `team.1` and folder `f` the path becomes `/boards/team/team.1/folder/f/boards`. A
      // missing name is sent as an empty string.
      const answer = await api.json<{ board: BoardData }>({
        method: 'POST',
        path: `/boards${workspacePlace(board)}/boards`,
        json: true,
        body: {
          board_name: board.boardName ?? '',
          restricted_type: board.restrictedType,
          fixed_type: board.fixedType,
          share_type: board.shareType,
          background_color: board.backgroundColor,
          restricated_width: board.restricatedWidth,
          restricated_height: board.restricatedHeight,
        },
      });
      return normalBoard(answer.board, board);
    },

    _createWorkspaceBoardFromTemplate: async (
      template: InWorkspace<BoardRef & Partial<FolderRef>>,
    ): Promise<BoardInfo> => {
      // The `boardId` of the argument is the template to copy from, hence its new name in the
      // query. The created board arrives under `board`.
      const answer = await api.json<{ board: BoardData }>({
        method: 'POST',
        path: `/boards${workspacePlace(template)}/boards/template`,
        query: { template_id: template.boardId },
      });
      return normalBoard(answer.board, template);
    },

    createWorkspacePdfBoard: async (pdf: InWorkspace<PdfBoardCreation>): Promise<BoardInfo> => {
      // This answer is the board itself, without the `board` wrapper that the other two creating
      // requests return.
      const board = await api.json<BoardData>({
        method: 'POST',
        path: `/boards${workspacePlace(pdf)}/boards/pdf`,
        query: { file_id: pdf.fileId },
        json: true,
        body: {
          board_name: pdf.boardName ?? '',
          restricted_type: pdf.restrictedType,
          fixed_type: pdf.fixedType,
          background_color: pdf.backgroundColor,
        },
      });
      return normalBoard(board, pdf);
    },

    // Sends one request per board, all started at once. The replies keep the order of `boardIds`,
    // and an empty list gives an empty array without a request. If one copy fails, the whole
    // promise rejects although the other copies may still be made, so a repeated call can
    // duplicate boards.
    _cloneWorkspaceBoards: ({
      boardIds,
      ...place
    }: InWorkspace<BoardsRef & Partial<FolderRef>>): Promise<Reply[]> =>
      Promise.all(
        boardIds.map((boardId) =>
          api.request({
            method: 'POST',
            path: path`/boards/board/${boardId}/clone-to` + workspacePlace(place),
            json: true,
          }),
        ),
      ),

    // Works like `_cloneWorkspaceBoards`, but the target is a team without a folder.
    _cloneWorkspaceTemplates: ({ boardIds, teamId }: InWorkspace<BoardsRef>): Promise<Reply[]> =>
      Promise.all(
        boardIds.map((boardId) =>
          api.request({
            method: 'POST',
            path: path`/boards/template/${boardId}/clone-to/team/${teamId}`,
            json: true,
          }),
        ),
      ),

    deleteWorkspaceTemplates,

    /** Boards go to the trash, those in the trash for good. */
    deleteWorkspaceBoards: ({
      boardIds,
      channelId,
      teamId,
    }: InWorkspace<BoardsRef & { channelId: string }>): Promise<Reply> => {
      // Templates leave before the trash is considered, since they have their own path and their
      // ids travel as `template_ids`.
      if (isTemplatesChannel(channelId)) return deleteWorkspaceTemplates({ boardIds, teamId });
      const boards = path`/boards/team/${teamId}/boards`;
      // Emptying the trash of `team.1` with `a` and `b` gives `DELETE
      // /boards/team/team.1/boards/hard-delete?board_ids=a,b`; from another channel the
      // `/hard-delete` part is absent.
      return api.deleteEach(boardIds, (ids) => ({
        path: isTrashChannel(channelId) ? `${boards}/hard-delete` : boards,
        query: { board_ids: ids },
        json: true,
      }));
    },

    undeleteWorkspaceBoards: async ({ boardIds, teamId }: InWorkspace<BoardsRef>) => {
      const { boards } = await api.json<{ boards: BoardData[] }>({
        method: 'POST',
        path: path`/boards/team/${teamId}/boards/undelete`,
        query: { board_ids: boardIds },
        json: true,
        isSafeTwice: true,
      });
      return { boards: boards.map((board) => mapBoard(board, api._state)) };
    },
  };
};
