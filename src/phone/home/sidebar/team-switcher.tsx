import { Pressable, StyleSheet, View } from 'react-native';
import { useActiveTeam, useTeams } from '../../accessors';
import { colors, radius, space } from '../../kit';
import { TeamRow } from './team-row';

interface TeamSwitcherProps {
  teamSwitcherPosition: { y: number };
  /** With the chosen team, or the empty text. */
  onClose: (teamId: string) => void;
}

export function TeamSwitcher({ teamSwitcherPosition, onClose }: TeamSwitcherProps) {
  const { teams } = useTeams();
  const { teamId: activeTeamId } = useActiveTeam();
  return (
    <View style={StyleSheet.absoluteFill}>
      <Pressable
        aria-hidden
        tabIndex={-1}
        onPress={() => onClose('')}
        style={StyleSheet.absoluteFill}
      />
      <View role="menu" style={[styles.panel, { top: teamSwitcherPosition.y }]}>
        {teams.map((team) => (
          <TeamRow
            key={team.teamId}
            team={team}
            isOnDark
            mark={team.teamId === activeTeamId ? 'active' : undefined}
            onPress={() => onClose(team.teamId)}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: space.m,
    width: 240,
    paddingVertical: space.xs,
    borderRadius: radius.m,
    backgroundColor: colors.dark,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.2)',
  },
});
