/*
 * Lists the personal team first, if there is one, and then the workspaces, each with the user's
 * role in it. The personal row names the user as owner and has no button; a workspace row offers
 * leaving to a guest and managing to the other roles.
 */
import { type TeamInfo, TeamRoles, usePersonalTeam, useWorkspaceTeams } from '#core';
import { useAuthState } from '../../accessors';
import { T } from '../../i18n';
import { useAskToLeaveTeam } from '../leave-team';
import { ProfileOptionRow } from '../option-rows/profile-option-row';
import { TeamIcon } from '../team-icon';
import { useOnManagerTeamPress } from '../teams';
import { TabInfo } from './tab-info';

/**
 * One set of texts covers both roles and kinds of team, so a row's info is a pair such as owner
 * and personal.
 */
const infoOf = (id: TeamRoles | 'personal' | 'team') =>
  T('modal-personal-profile-workspace-item-info', { id });

/** The teams that the user belongs to. */
export function TabWorkspace() {
  const personal = usePersonalTeam();
  const { user } = useAuthState();
  return (
    <>
      <TabInfo value={T('modal-personal-profile-workspace-info')} />
      {personal && (
        <ProfileOptionRow
          text={T('modal-personal-profile-workspace-personal-name', {
            name: user.displayName ?? '',
          })}
          info={[infoOf(TeamRoles.OWNER), infoOf('personal')]}
          iconNode={<TeamIcon team={personal} style={icon} />}
        />
      )}
      {useWorkspaceTeams().map((team) => (
        <WorkspaceRow key={team.teamId} team={team} />
      ))}
    </>
  );
}

function WorkspaceRow({ team }: { team: TeamInfo }) {
  // Both hooks run for each row whatever the role, since hooks may not be called conditionally;
  // the role only picks between their results.
  const manage = useOnManagerTeamPress();
  const askToLeave = useAskToLeaveTeam();
  return (
    <ProfileOptionRow
      text={team.name}
      info={[infoOf(team.role), infoOf('team')]}
      iconNode={<TeamIcon team={team} style={icon} />}
      action={
        team.role === TeamRoles.GUEST
          ? { label: T('default-leave'), onPress: () => askToLeave(team) }
          : { label: T('default-manage'), onPress: manage }
      }
    />
  );
}

const icon = { width: 40 };
