/*
 * Gives a team its shown name and draws it as a dropdown item, marked when its id is that of the
 * active team. Choosing the item makes that team active. A personal team gets a translated label
 * in place of its stored name.
 */
import { StyleSheet } from 'react-native';
import { type TeamInfo, useActiveTeam, useSetActiveTeam } from '#core';
import { TeamIcon } from '../../account/team-icon';
import { T } from '../../i18n';
import { DropdownItem, space } from '../../kit';

/** Personal teams are named after their owner, who knows their own name. */
export const teamName = ({ isWorkspace, name }: TeamInfo): string =>
  isWorkspace ? name : T('team-personal-space');

export function TeamRow({ team }: { team: TeamInfo }) {
  const isActive = useActiveTeam().teamId === team.teamId;
  const setActiveTeam = useSetActiveTeam();
  return (
    <DropdownItem
      textLabel={teamName(team)}
      icon={<TeamIcon team={team} isSmall style={styles.icon} />}
      isActive={isActive}
      onChoose={() => setActiveTeam(team.teamId)}
    />
  );
}

const styles = StyleSheet.create({ icon: { marginVertical: space.xs } });
