/*
 * Carries out what the user does with the own account: renaming, changing the picture, listing
 * teams and leaving one. The two profile changes share `changeProfile`, which sends the request in
 * turn and writes the reply to the store only if no newer value has come in meanwhile. The team
 * list is written from the reply, whereas leaving a team only clears away the open board, if that
 * belonged to the team.
 */
import { call, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../api/current-api';
import type { UserProfile } from '../model/people/user-profile';
import { actions } from '../store/actions';
import { callInTurn } from './steps/in-turn';
import { readState } from './steps/state';
import { knowingNews, withNews } from './steps/with-news';
import { WorkflowFailure, workflow } from './workflow';

// Whoever starts these shows the failure, so that none is logged.

/** The live session may have told meanwhile what was chosen since on another device. */
function* changeProfile<Fields extends Partial<UserProfile>>(
  field: keyof Fields,
  request: SagaGenerator<Fields>,
) {
  // Only news that carries the same field counts. While a name is on its way, an update holding
  // just `avatarUrl` is ignored and the new name is still stored.
  const { reply, news, putReply } = yield* withNews(
    request,
    ['UPDATE_USER_PROFILE'],
    ({ userFields }) => field in userFields,
  );
  // With newer news the store stays as it is, yet the caller still gets the reply to its own
  // request.
  if (news.length === 0) yield* putReply(actions.auth.updateUserProfile(reply));
  return reply;
}

export const renameUser = workflow<'SAGA_RENAME_USER'>({
  *steps({ name: displayName }) {
    // The new name is returned from here, since `changeProfile` needs the changed field as its
    // reply and stores exactly that.
    const rename = async () => {
      await getApi().updateProfile({ displayName });
      return { displayName };
    };
    yield* changeProfile('displayName', callInTurn('name of the user', rename));
  },
  errorAs: 'data',
});

export const uploadAvatarFile = workflow<'SAGA_UPLOAD_AVATAR_FILE'>({
  *steps({ blob }) {
    const upload = () => getApi().uploadAvatarFile({ blob });
    // Passed on to the callback, unlike in `renameUser`: the caller learns the new address of the
    // picture.
    return yield* changeProfile('avatarUrl', callInTurn('picture of the user', upload));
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
    // Any other status fails, even a successful one such as 204, and then the open board stays.
    if (status !== 200) {
      throw new WorkflowFailure({ errData: `Failed in handlerLeaveTeam status: ${status}` });
    }
    const { channel } = yield* readState();
    // Read only after the reply, so that the board open at that moment is compared, not the one
    // open when the user asked.
    const { boardId, folderId = '', teamId: boardTeamId } = channel.activeBoard;
    if (boardTeamId === teamId) yield* put(actions.channel.sagaOnDeleteBoards([boardId], folderId));
  },
  errorAs: 'errData',
});
