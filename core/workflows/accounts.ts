import { call, put } from 'typed-redux-saga';
import { getApi } from '../api/current-api';
import { actions } from '../store/actions';
import { callInTurn } from './steps/in-turn';
import { readState } from './steps/state';
import { knowingNews } from './steps/with-news';
import { WorkflowFailure, workflow } from './workflow';

// Whoever starts these shows the failure, so that none is logged.

export const renameUser = workflow<'SAGA_RENAME_USER'>({
  *steps({ name }) {
    const change = () => getApi().updateProfile({ displayName: name });
    yield* callInTurn('name of the user', change);
    yield* put(actions.auth.updateUserProfile({ displayName: name }));
  },
  errorAs: 'data',
});

export const uploadAvatarFile = workflow<'SAGA_UPLOAD_AVATAR_FILE'>({
  *steps({ blob }) {
    const upload = () => getApi().uploadAvatarFile({ blob });
    const { avatarUrl } = yield* callInTurn('picture of the user', upload);
    yield* put(actions.auth.updateUserProfile({ avatarUrl }));
    return { avatarUrl };
  },
  errorAs: 'data',
});

export const listTeams = workflow<'SAGA_LIST_TEAMS'>({
  *steps() {
    const ask = () => call(getApi().listTeams);
    const { reply, putReply } = yield* knowingNews(ask, ['SET_TEAMS'], () => true);
    yield* putReply(actions.team.setTeams(reply.teams));
    return reply.teams;
  },
  repeatsUntilAnswered: true,
});

/** The team leaves the list when the live session reports it. */
export const leaveTeam = workflow<'SAGA_LEAVE_TEAM'>({
  *steps({ teamId }) {
    const { status } = yield* call(getApi().leaveTeam, { teamId });
    if (status !== 200) {
      throw new WorkflowFailure({ errData: `Failed in handlerLeaveTeam status: ${status}` });
    }
    const { channel } = yield* readState();
    const { boardId, folderId = '', teamId: boardTeamId } = channel.activeBoard;
    if (boardTeamId === teamId) yield* put(actions.channel.sagaOnDeleteBoards([boardId], folderId));
  },
  errorAs: 'errData',
});
