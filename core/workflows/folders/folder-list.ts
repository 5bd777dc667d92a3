/*
 * Creates, deletes, leaves, renames and stars folders, and brings the listed channels in line with
 * the outcome. Creating, deleting and leaving wait for the service before they touch the list, and
 * take into account what the live session told meanwhile. Deleting and leaving also put
 * SAGA_ON_FOLDERS_DELETED, whose handler asks whether the open board can still be reached.
 * Renaming and starring change the state first and ask afterwards.
 */
import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { BoardPermissions } from '../../model/boards/sharing';
import { ChannelPermissions, FolderShareTypes } from '../../model/channels/channel-info';
import { type ActionOf, actions } from '../../store/actions';
import { getChannel } from '../../store/selectors';
import { isSameSource } from '../boards/home-view';
import { failureOf } from '../steps/failure-of';
import { callInTurn } from '../steps/in-turn';
import { insist } from '../steps/insist';
import { logFailure } from '../steps/log-failure';
import { readState } from '../steps/state';
import { withNews } from '../steps/with-news';
import { workflow } from '../workflow';

export const addFolder = workflow<'SAGA_ADD_FOLDER'>({
  *steps({ name, teamId, shareType }, _answer, asked) {
    const { reply: folder, news } = yield* withNews(
      call(getApi().createFolder, { folderName: name, teamId, shareType }),
      ['DELETE_CHANNELS'],
      () => true,
    );
    // The folder may be deleted elsewhere before the answer to its creation arrives; adding it
    // then would bring back a folder that is gone.
    const isDeleted = news.some(({ channelIds }) => channelIds.includes(folder.channelId));
    // The user may have switched to another source while waiting. The folder is then still
    // returned to the caller, but not put into a list where it does not belong.
    const isListed = !isDeleted && isSameSource(asked, yield* readState());
    if (isListed) yield* put(actions.channel.addChannels([folder]));
    return folder;
  },
  errorAs: 'data',
});

/** For good: folders have no trash. */
export const deleteFolder = workflow<'SAGA_DELETE_FOLDER'>({
  *steps({ folderIds, teamId }) {
    yield* letGo(folderIds, call(getApi().hardDeleteFolders, { folderIds, teamId }));
    yield* put(actions.channel.sagaOnFoldersDeleted(folderIds));
    yield* put(actions.channel.deleteChannels(folderIds));
  },
  log: 'hardDeleteFolders api error occur:',
  errorAs: 'data',
});

export const leaveFolder = workflow<'SAGA_LEAVE_FOLDER'>({
  *steps({ folderId }) {
    // Read before the request, because the folder may have left the state by the time the answer
    // is here.
    const folder = getChannel(yield* readState(), folderId);
    yield* letGo([folderId], call(getApi().leaveFolder, { folderId }));
    yield* put(actions.channel.sagaOnFoldersDeleted([folderId]));
    if (!folder) return;
    // A folder without a share type counts as private and leaves the list. One shared as
    // 'team_view' stays listed, with its permission set to NONE.
    const { shareType = FolderShareTypes.PRIVATE } = folder;
    // The workspace goes on seeing its other folders.
    yield* put(
      shareType === FolderShareTypes.PRIVATE
        ? actions.channel.deleteChannels([folderId])
        : actions.channel.updateChannel({
            channelId: folderId,
            sharePermission: ChannelPermissions.NONE,
          }),
    );
  },
  log: 'handlerLeaveFolder api error occur:',
  errorAs: 'data',
});

/** Where the answer got lost, the live session may have told that the folders are gone. */
function* letGo(folderIds: string[], request: SagaGenerator<unknown>) {
  // failureOf hands the error over as a value, so the news gathered during the request is still
  // there to be weighed against it.
  const { reply: failure, news } = yield* withNews(
    failureOf(request),
    ['SAGA_ON_FOLDERS_DELETED'],
    () => true,
  );
  const gone = news.flatMap((told) => told.folderIds);
  // The news has to cover all the folders. If f and g were to go and only f was told to be gone,
  // the error is thrown again.
  if (failure && !folderIds.every((folderId) => gone.includes(folderId))) throw failure.error;
}

/** The user may have reached the open board only through a folder that is gone. */
export function* onFoldersDeleted(
  action: ActionOf<'SAGA_ON_FOLDERS_DELETED'>,
): SagaGenerator<void> {
  const { boardId } = (yield* readState()).channel.activeBoard;
  if (!boardId) return;
  try {
    // Repeats a lost request as long as the same board is open. Without an answer there is nothing
    // left to update.
    const answer = yield* insist(
      () => call(getApi().getBoardByIds, { boardIds: [boardId] }),
      ({ channel }) => channel.activeBoard.boardId === boardId,
      action,
    );
    if (!answer) return;
    // One id was asked for, so an empty list means that the user may no longer see the board. A
    // board that comes back undeleted is still within reach and stays as it is.
    const [board] = answer.boards;
    const { updateBoardFields } = actions.channel;
    if (!board) {
      yield* put(updateBoardFields(boardId, { sharedPermission: BoardPermissions.NONE }));
    } else if (board.isDeleted) {
      yield* put(updateBoardFields(boardId, { isDeleted: true }));
    }
  } catch (error) {
    logFailure(error, 'getBoardByIds api error occur:', error);
  }
}

// The following show the change at once, and keep it when the service refuses.

export const renameFolder = workflow<'SAGA_RENAME_FOLDER'>({
  *steps({ folder, name }) {
    const { channelId: folderId } = folder;
    yield* put(actions.channel.updateChannel({ ...folder, name }));
    // The key contains the folder id, so renames of one folder take turns and do not wait for
    // those of another.
    yield* callInTurn(`name of ${folderId}`, () =>
      getApi().renameFolder({ folderId, folderName: name }),
    );
    return { name };
  },
  errorAs: 'data',
});

export const toggleFolderStar = workflow<'SAGA_TOGGLE_FOLDER_STAR'>({
  *steps({ folderId, star }) {
    yield* put(actions.channel.setFolderStar(folderId, star));
    const { starFolder, unstarFolder } = getApi();
    const ask = () => (star ? starFolder : unstarFolder)({ folderId });
    yield* callInTurn(`star of ${folderId}`, ask);
  },
  // Keyed by folder, so taking a star away ends the repeats of giving it, while other folders go
  // on undisturbed.
  repeatsUntilAnswered: ({ folderId }) => folderId,
});
