import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants, type TeamInfo } from '#core';
import { radius } from '../kit';

interface TeamIconProps {
  team?: Pick<TeamInfo, 'isWorkspace' | 'iconUrl'>;
  /** Asks the service for a picture a quarter as large. */
  isSmall?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The picture of a workspace, over a drawing that stands in for it. */
export function TeamIcon({ team, isSmall = false, style }: TeamIconProps) {
  const picture = team?.isWorkspace && team.iconUrl;
  const usual = team?.isWorkspace
    ? Constants.WORKSPACE_TEAM_DEFAULT_AVATAR
    : Constants.PERSONAL_TEAM_DEFAULT_AVATAR;
  return (
    <View aria-hidden style={[styles.icon, style]}>
      <Image source={{ uri: usual }} style={StyleSheet.absoluteFill} />
      {picture && (
        <Image
          source={{ uri: isSmall ? `${picture}&scale_denom=4` : picture }}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  icon: { width: 32, aspectRatio: 1, borderRadius: radius.s, overflow: 'hidden' },
});
