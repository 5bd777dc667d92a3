/*
 * Shows the user's teams as a menu on a dark panel above a cover, with the active team marked. It
 * changes nothing itself: choosing a team or dismissing the cover only calls `onClose`, and the
 * parent must both hide the menu and switch the team.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useActiveTeam, useTeams } from '../../accessors';
import { Cover, colors, HOME_BAR, radius, space } from '../../kit';
import { TeamRow } from './team-row';
import { SIDEBAR_WIDTH } from './width';

interface TeamSwitcherProps {
  /**
   * Only the distance from the top is given; the horizontal place follows from the width of the
   * sidebar.
   */
  teamSwitcherPosition: { y: number };
  /** With the chosen team, or the empty text. */
  onClose: (teamId: string) => void;
}

export function TeamSwitcher({ teamSwitcherPosition, onClose }: TeamSwitcherProps) {
  const { teams } = useTeams();
  const { teamId: activeTeamId } = useActiveTeam();
  return (
    <Cover onClose={() => onClose('')}>
      <View style={[styles.room, { marginTop: teamSwitcherPosition.y }]}>
        <ScrollView
          role="menu"
          alwaysBounceVertical={false}
          style={styles.panel}
          contentContainerStyle={styles.teams}
        >
          {teams.map((team) => (
            <TeamRow
              key={team.teamId}
              team={team}
              isOnDark
              role="menuitem"
              aria-current={team.teamId === activeTeamId || undefined}
              mark={team.teamId === activeTeamId ? 'active' : undefined}
              onPress={() => onClose(team.teamId)}
            />
          ))}
        </ScrollView>
      </View>
    </Cover>
  );
}

/**
 * The left margin is `space.m`, or less where the sidebar is narrow: at 255 it is at most (255 -
 * 240) / 2 = 7.5, which centres the panel.
 */
const WIDTH = 240;

const styles = StyleSheet.create({
  /** As high as it may become; beside the panel touches go through. */
  room: {
    flex: 1,
    marginLeft: Math.min(space.m, (SIDEBAR_WIDTH - WIDTH) / 2),
    marginBottom: HOME_BAR + space.m,
    pointerEvents: 'box-none',
  },
  panel: {
    flexGrow: 0,
    width: WIDTH,
    borderRadius: radius.m,
    backgroundColor: colors.dark,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.2)',
  },
  teams: { paddingVertical: space.xs },
});
