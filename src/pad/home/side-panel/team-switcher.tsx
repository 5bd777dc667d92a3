/*
 * Draws a row with the active team, or a trial label for whoever isn't logged in. For someone
 * logged in the row opens a dropdown with the personal team, the workspaces, the choice of source
 * and, in a workspace, one more item that depends on the role. The dropdown's handle is passed
 * down to SourceRow, so that a choice in the nested menu can close this one as well.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Sources,
  TeamRoles,
  useActiveTeam,
  useIsHomeVisible,
  usePersonalTeam,
  useWorkspaceTeams,
} from '#core';
import { useAuthState } from '../../accessors';
import { useAskToLeaveTeam } from '../../account/leave-team';
import { TeamIcon } from '../../account/team-icon';
import { openPortal } from '../../account/teams';
import { useSource } from '../../boards/sources/use-sources';
import { T } from '../../i18n';
import {
  Dropdown,
  type DropdownHandle,
  DropdownItem,
  DropdownLine,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { ArrowDownDynamicSvg } from '../../kit/icons';
import SourceRow from '../sources/source-row';
import { useTeamOfSource } from '../sources/team-of-source';
import { TeamRow, teamName } from './team-row';

/** Whose boards these are, and the way to those of other teams. */
export function ProfileRow() {
  const { isLoggedIn } = useAuthState();
  return (
    <View style={styles.bar}>
      {isLoggedIn ? (
        <TeamSwitcher />
      ) : (
        <View style={styles.content}>
          <TeamIcon />
          <ThemedText value={T('trial-session')} numberOfLines={1} style={styles.title} />
        </View>
      )}
    </View>
  );
}

function TeamSwitcher() {
  // Called for its effect alone: when the source becomes a drive while a workspace is active, it
  // makes the personal team active. Here it runs only for someone logged in, as ProfileRow mounts
  // this component only then.
  useTeamOfSource();
  const { themeStyles } = useAppThemeDesign();
  const dropdown = useRef<DropdownHandle>(null);
  const team = useActiveTeam();
  // Can be missing, in which case the menu starts with the workspaces.
  const personalTeam = usePersonalTeam();
  const workspaces = useWorkspaceTeams();
  const askToLeave = useAskToLeaveTeam();
  // Picks both the label and the action of the last item, so the two have to go by the same flag:
  // admins and owners open the portal, other roles are asked about leaving.
  const isManager = team.role === TeamRoles.ADMIN || team.role === TeamRoles.OWNER;
  return (
    <Dropdown
      ref={dropdown}
      position="bottom-right"
      offset={below}
      effectFlag={useIsHomeVisible()}
      containerStyle={[themeStyles.dropdown, styles.menu]}
      trigger={
        <Touchable feedback="tint" style={styles.content}>
          <TeamIcon team={team} />
          <View style={styles.texts}>
            <ThemedText value={teamName(team)} numberOfLines={1} style={styles.title} />
            <SourceName />
          </View>
          <ArrowDownDynamicSvg width={20} />
        </Touchable>
      }
    >
      {personalTeam && <TeamRow team={personalTeam} />}
      {workspaces.map((workspace) => (
        <TeamRow key={workspace.teamId} team={workspace} />
      ))}
      <DropdownLine />
      <SourceRow profileRowDropdownRef={dropdown} />
      {team.isWorkspace && (
        <>
          <DropdownLine />
          <DropdownItem
            textLabel={T(isManager ? 'team-manage-workspace' : 'team-leave-workspace')}
            onChoose={() => (isManager ? openPortal() : askToLeave(team))}
          />
        </>
      )}
    </Dropdown>
  );
}

/** Other places list other boards: nobody is to look for theirs in the wrong one. */
function SourceName() {
  const { themeColors } = useAppThemeDesign();
  const { source } = useSource();
  // Boards of the service itself need no such note, and the team name then stands alone in the
  // row.
  if (source === Sources.PLIM) return null;
  return (
    <ThemedText
      value={T('data-source-name', { id: source })}
      numberOfLines={1}
      style={[textStyles.small, { color: themeColors.fill_2 }]}
    />
  );
}

/**
 * Made outside the component, so that the dropdown gets the same object on each render.
 */
const below = { x: 0, y: space.xxs };

const styles = StyleSheet.create({
  bar: { height: 80, paddingHorizontal: space.xs, justifyContent: 'center' },
  content: {
    height: 48,
    paddingHorizontal: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    borderRadius: radius.s,
  },
  menu: { minWidth: 256, maxWidth: 328 },
  texts: { flexGrow: 1, flexShrink: 1 },
  title: { flexGrow: 1, ...textStyles.label, fontWeight: '500' },
});
