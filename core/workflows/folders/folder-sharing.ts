/*
 * Lists the users of a folder and changes with whom it is shared. After sharing with emails or
 * users the list is asked for anew instead of being patched. Where the live session may tell of
 * the same matter during a request, its news is weighed against the reply.
 */
import { call, put } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { actions } from '../../store/actions';
import { callInTurn } from '../steps/in-turn';
import { knowingNews, withNews } from '../steps/with-news';
import { workflow } from '../workflow';

export const listFolderUsers = workflow<'SAGA_LIST_FOLDER_USERS'>({
  *steps({ folderId }) {
    yield* put(actions.channel.setFolderPending(folderId));
    // The request is passed as a function because it may have to be sent again: a reply may have
    // been put together before the change that the news tells of.
    const { reply: users, putReply } = yield* knowingNews(
      () => call(getApi().listFolderUsers, { folderId }),
      ['SET_FOLDER_USERS', 'SAGA_ON_UNSHARE_FOLDER_FROM_USER'],
      (told) => told.folderId === folderId,
    );
    yield* putReply(actions.channel.setFolderUsers(folderId, users));
    yield* put(actions.channel.setFolderDone(folderId));
  },
});

export const shareFolder = workflow<'SAGA_SHARE_FOLDER'>({
  *steps({ folderId, emails }) {
    yield* call(getApi().shareFolderToEmails, { folderId, emails });
    yield* put(actions.channel.sagaListFolderUsers(folderId));
  },
});

export const shareFolderToUsers = workflow<'SAGA_SHARE_FOLDER_TO_USERS'>({
  *steps({ folderId, userIds, permission }) {
    const failed = yield* call(getApi().shareFolderToUsers, { folderId, userIds, permission });
    yield* put(actions.channel.sagaListFolderUsers(folderId));
    return failed;
  },
  log: 'Share folder to users failed: ',
  errorAs: 'errData',
});

export const updateFolderShareType = workflow<'SAGA_UPDATE_FOLDER_SHARE_TYPE'>({
  *steps({ folderId, shareType }) {
    const ask = () => getApi().updateFolderShareType({ folderId, shareType });
    const { news, putReply } = yield* withNews(
      callInTurn(`share type of ${folderId}`, ask),
      ['UPDATE_CHANNEL'],
      ({ channel }) => channel.channelId === folderId && channel.shareType !== undefined,
    );
    // A share type told during the request is already in the state, and writing the requested one
    // over it could undo a later change.
    if (news.length > 0) return;
    yield* putReply(actions.channel.updateFolderShareType(folderId, shareType));
  },
  log: 'Update folder share type({$shareType}) failed',
  errorAs: 'errData',
});
