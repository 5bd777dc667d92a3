import type { RequestFrame } from '../../request/request-frame';
import type { BoardRef } from '../refs';
import type { RequestedBoardType } from './board-changes';

/** Something that the service prepares: asked for at `uri` until it is there, `expiry` seconds at most. */
export interface PreparedFile {
  uri: string;
  expiry: number;
}

/** Whole boards on their way out of the service and into it. */
export const boardFileOperations = (api: RequestFrame) => ({
  /** `url` shows the board as a picture or a document once it is rendered. */
  newBoardViewUrl: ({
    boardId,
    format = 'png',
    boardType,
  }: BoardRef & { format?: 'png' | 'pdf'; boardType?: RequestedBoardType }) =>
    api.json<{ url: string }>({
      method: 'PUT',
      path: '/boards/view_url',
      query: { board_id: boardId, format, board_type: boardType },
      needs: [boardId],
    }),

  downloadBoard: async ({ boardId }: BoardRef): Promise<PreparedFile> => {
    const { uri, expiry } = await api.json<PreparedFile>({
      method: 'POST',
      path: '/boards/export_board',
      isSafeTwice: true,
      query: { board_id: boardId },
      needs: [boardId],
    });
    return { uri, expiry };
  },

  /** Makes one board of a file that was put at a temporary address before, however often it is asked for. */
  uploadBoard: ({ tempId }: { tempId: string }) =>
    api.json<PreparedFile>({
      method: 'POST',
      path: '/boards/import_board',
      isSafeTwice: true,
      query: { temp_id: tempId },
      needs: [tempId],
    }),
});
