/*
 * Creates boards blank, from a template or from an uploaded PDF, and clones existing ones. The
 * four operations first ask `inWorkspace` about their argument: a place in a workspace is handed
 * to the operations of `workspaceBoardOperations`, anything else becomes a request under `/boards`
 * built here. The creating operations pass the answer through `mapBoard` together with
 * `api._state`, so callers get a `BoardInfo` from either side. Cloning hands back raw replies
 * instead.
 */
import type { BoardInfo } from '../../../model/boards/board-info';
import type { BoardRestrictedType } from '../../../model/boards/restrictions';
import { BoardShareTypes } from '../../../model/boards/sharing';
import { isTemplatesChannel } from '../../../model/channels/channel-kinds';
import type { FixedType } from '../../../model/create-canvas/tables';
import { type BoardData, mapBoard } from '../../records/board';
import type { Reply, RequestFrame } from '../../request/request-frame';
import { type BoardRef, type BoardsRef, type FolderRef, inWorkspace, type TeamRef } from '../refs';
import { workspaceBoardOperations } from './workspace-boards';

/**
 * Both ids are optional, so a caller may name neither. `inWorkspace` narrows a place to one with a
 * `teamId`, which the workspace operations require.
 */
interface Place extends Partial<TeamRef>, Partial<FolderRef> {}

interface CanvasOptions {
  restrictedType?: BoardRestrictedType;
  fixedType?: FixedType;
  backgroundColor?: string;
}

export interface BoardCreation extends Place, CanvasOptions {
  channelId?: string;
  boardName?: string;
  shareType?: BoardShareTypes;
  /**
   * The spelling follows the body key `restricated_width`, which both the personal and the
   * workspace request send. Changing that key changes what the service receives.
   */
  restricatedWidth?: number;
  restricatedHeight?: number;
}

export interface PdfBoardCreation extends Place, CanvasOptions {
  /** What the service answered to the upload of the PDF. */
  fileId: string;
  boardName: string;
}

/** Requests say "restricated" where replies say "restricted". */
export const boardCreationOperations = (api: RequestFrame) => {
  const workspace = workspaceBoardOperations(api);

  return {
    createBoard: async (creation: BoardCreation): Promise<BoardInfo> => {
      // The default is set before the branch because the workspace request puts `share_type` in
      // its body.
      const board = { ...creation, shareType: creation.shareType ?? BoardShareTypes.PRIVATE };
      if (inWorkspace(board)) return workspace.createWorkspaceBoard(board);
      // Fields left undefined drop out of the query: `{ folderId: 'f' }` alone is sent as `POST
      // /boards?folder_id=f`.
      const answer = await api.json<BoardData>({
        method: 'POST',
        path: '/boards',
        query: {
          channel_id: board.channelId,
          folder_id: board.folderId,
          team_id: board.teamId,
          board_name: board.boardName,
        },
        json: true,
        body: {
          restricted_type: board.restrictedType,
          fixed_type: board.fixedType,
          background_color: board.backgroundColor,
          restricated_width: board.restricatedWidth,
          restricated_height: board.restricatedHeight,
        },
      });
      return mapBoard(answer, api._state, board.folderId);
    },

    createBoardFromTemplate: async (template: BoardRef & Place): Promise<BoardInfo> => {
      if (inWorkspace(template)) return workspace._createWorkspaceBoardFromTemplate(template);
      const answer = await api.json<BoardData>({
        method: 'POST',
        path: '/boards/template',
        query: { board_id: template.boardId, folder_id: template.folderId },
        needs: [template.boardId],
      });
      return mapBoard(answer, api._state);
    },

    // Of the canvas options, the personal request carries just the background colour, while the
    // workspace request also sends `restricted_type` and `fixed_type`.
    createPdfBoard: async (pdf: PdfBoardCreation): Promise<BoardInfo> => {
      if (inWorkspace(pdf)) return workspace.createWorkspacePdfBoard(pdf);
      const answer = await api.json<BoardData>({
        method: 'POST',
        path: '/boards/pdf',
        query: { file_id: pdf.fileId },
        json: true,
        body: { board_name: pdf.boardName, background_color: pdf.backgroundColor },
        needs: [pdf.fileId, pdf.boardName],
      });
      return mapBoard(answer, api._state);
    },

    /** The copies go to where the caller says, whoever holds the boards. */
    cloneBoards: async (
      copies: BoardsRef & Place & { channelId?: string },
    ): Promise<Reply | Reply[]> => {
      // The target decides the shape of the result. Boards `a` and `b` copied into a workspace
      // cause two requests and give a `Reply[]`, while the same copy outside one is a single
      // request with a single `Reply`. The channel of the target tells templates from ordinary
      // boards.
      if (inWorkspace(copies)) {
        return isTemplatesChannel(copies.channelId)
          ? workspace._cloneWorkspaceTemplates(copies)
          : workspace._cloneWorkspaceBoards(copies);
      }
      // PUT normally counts as repeatable, but cloning again would make further copies, so the
      // request is marked explicitly as not safe to send twice.
      return api.request({
        method: 'PUT',
        path: '/boards/clone',
        isSafeTwice: false,
        query: {
          board_ids: copies.boardIds,
          channel_id: copies.channelId,
          folder_id: copies.folderId,
          team_id: copies.teamId,
        },
        needs: [copies.boardIds],
      });
    },
  };
};
