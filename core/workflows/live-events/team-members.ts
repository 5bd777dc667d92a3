/*
 * Keeps the signed-in user's teams in step with reports about team members. Each reaction first
 * compares the reported user with the signed-in one and ignores everybody else.
 */
import { put, type SagaGenerator } from 'typed-redux-saga';
import { type ActionOf, actions } from '../../store/actions';
import { readState } from '../steps/state';

// Other members come and go without a trace: only the signed-in user's teams are in the state.

export function* onTeamAddUser({ userId }: ActionOf<'SAGA_ON_TEAM_ADD_USER'>): SagaGenerator<void> {
  // The report names the team only by its id, so the details have to come from a new listing.
  if (yield* isMe(userId)) yield* put(actions.team.sagaListTeams());
}

export function* onTeamRemoveUser({
  teamId,
  userId,
}: ActionOf<'SAGA_ON_TEAM_REMOVE_USER'>): SagaGenerator<void> {
  if (!(yield* isMe(userId))) return;
  const { teams } = (yield* readState()).team;
  yield* put(actions.team.setTeams(teams.filter((team) => team.teamId !== teamId)));
}

export function* onTeamAssignUserRole({
  teamId,
  userId,
  teamRole,
}: ActionOf<'SAGA_ON_TEAM_ASSIGN_USER_ROLE'>): SagaGenerator<void> {
  if (!(yield* isMe(userId))) return;
  const { teams } = (yield* readState()).team;
  // A team that isn't in the state isn't added here.
  const changed = teams.map((team) =>
    team.teamId === teamId ? { ...team, role: teamRole } : team,
  );
  yield* put(actions.team.setTeams(changed));
}

/**
 * With nobody signed in there is no id to match, so the answer is false.
 */
function* isMe(userId: string) {
  const { auth } = yield* readState();
  return userId === auth.result?.user.userId;
}
