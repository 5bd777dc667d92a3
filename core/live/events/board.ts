/*
 * Carries changes of a board's name, look, page count and permissions into the state. The board is
 * found by the identifier in the ComposerEvent around the action, so boards in lists are updated
 * in the same way as the open one. Previews and permissions also go out on the event bus.
 */
import type * as pb from '#protocol';
import { EventBus, EventNames } from '../../base/events/event-bus';
import type { BoardInfo } from '../../model/boards/board-info';
import type { BoardPermissions, BoardShareTypes } from '../../model/boards/sharing';
import { channel } from '../../store/actions/channel';
import { team } from '../../store/actions/team';
import { reportFields } from '../../store/contested-fields';
import { LiveEventHandler, type LiveListeners } from './live-event-handler';

/**
 * Adds the event to the types of the shared bus, so that the emit call below and its listeners
 * agree on the fields.
 */
declare module '../../base/events/event-bus' {
  interface BusEvents {
    composer_update_board_preview: [
      board: Pick<BoardInfo, 'boardId' | 'previewUrlV2' | 'thumbnailUrlV2'>,
    ];
  }
}

/** The settings and the look of boards, of the open one as of those in lists. */
export class ComposerEventHandler extends LiveEventHandler {
  protected readonly listeners: LiveListeners = {
    /** A field that is empty has not changed. */
    update_board: ({ dispatch }, update, composerEvent) => {
      const boardId = composerEvent.getBoardId();
      const boardName = update.getBoardName();
      const seconds = update.getLastEditAt();
      // In its turn: records of the board that were told before are older.
      dispatch(() => {
        // An empty string becomes undefined here, so a setting that the message leaves out isn't
        // reported as a new value.
        reportFields(boardId, {
          backgroundColor: update.getBackgroundColor() || undefined,
          backgroundGrid: update.getBackgroundGrid() || undefined,
          shareType: (update.getShareType() as BoardShareTypes | '') || undefined,
        });
        // If the message held nothing but reported settings, there is no further action to
        // dispatch.
        if (!boardName && !seconds) return undefined;
        // Spreading an empty string or 0 adds no key, so a missing name or time leaves the old one
        // in place. The time comes in seconds and is kept in milliseconds: 7 becomes 7000.
        return channel.updateBoardFields(boardId, {
          ...(boardName && { boardName }),
          ...(seconds && { lastEditAt: seconds * 1000 }),
        });
      });
    },
    composer_update_board_preview: ({ dispatch }, update, composerEvent) => {
      const boardId = composerEvent.getBoardId();
      const previews = {
        previewUrlV2: update.getPreviewUrlV2(),
        thumbnailUrlV2: update.getThumbnailUrlV2(),
      };
      EventBus.default.emit('composer_update_board_preview', { boardId, ...previews });
      dispatch(channel.updateBoardFields(boardId, previews));
    },
    composer_update_board_page_count: ({ dispatch }, update, composerEvent) =>
      dispatch(
        channel.updateBoardFields(composerEvent.getBoardId(), {
          pageCount: update.getPagesCount(),
        }),
      ),
    composer_update_board_permission: (props, update, composerEvent) => {
      const { dispatch, guests } = props;
      const boardId = composerEvent.getBoardId();
      const userId = update.getUserId();
      const permission = update.getPermission();
      // One user can be connected as several guests, for instance with two windows. All of them on
      // this board get the permission, while those on other boards keep theirs.
      const isOnBoard = (guest: pb.Guest) =>
        guest.getUserId() === userId && guest.getBoardId() === boardId;

      if (userId === props.userId) {
        const sharedPermission = permission as BoardPermissions;
        dispatch(channel.updateBoardFields(boardId, { sharedPermission }));
      } else {
        for (const guest of guests.filter(isOnBoard)) {
          dispatch(team.updateGuest(guest.getGuestId(), { permission }));
        }
      }
      // This goes out for the user's own permission as well as for that of others.
      EventBus.default.emit(EventNames.UPDATE_USER_BOARD, { userId, boardId, permission });
    },
  };
}
