/*
 * Draws a team as a pressable row with its picture or initials, its name and an optional mark at
 * the end. The sidebar uses it for the active team and the switcher for each entry of its menu.
 * Apart from noting a picture that failed to load, it keeps no state.
 */
import { Image, StyleSheet, View } from 'react-native';
import type { TouchableProps } from '#common/kit';
import { getInitials, isWorkspaceTeam, type TeamInfo } from '#core';
import { T } from '../../i18n';
import {
  colors,
  PhoneText,
  radius,
  space,
  Touchable,
  textStyles,
  useMissingPicture,
} from '../../kit';
import { CheckIcon, SwitchIcon } from '../../kit/icons';

/**
 * The omitted props are set by the row itself; the others, such as `onPress` and the aria
 * attributes, pass through to `Touchable`.
 */
interface TeamRowProps extends Omit<TouchableProps, 'children' | 'style' | 'feedback'> {
  team: TeamInfo;
  /** What follows the name. */
  mark?: 'switch' | 'active';
  isOnDark?: boolean;
}

/** A workspace, or the personal space of the user. */
export function TeamRow({ team, mark, isOnDark, ...rest }: TeamRowProps) {
  const { teamId, iconUrl } = team;
  // The personal space gets a translated name instead of the team's own, and its initials are
  // taken from that translation.
  const name = isWorkspaceTeam(teamId) ? team.name : T('HomePage', { id: 'PersonalTeam' });
  // Initials stand in when there is no `iconUrl`, and also once the image's `onError` has called
  // `noteMissing`.
  const [isMissing, noteMissing] = useMissingPicture(iconUrl);
  const color = isOnDark ? colors.white : colors.text;
  return (
    <Touchable {...rest} feedback="tint" style={styles.row}>
      <View style={styles.icon}>
        {iconUrl && !isMissing ? (
          <Image source={{ uri: iconUrl }} onError={noteMissing} style={StyleSheet.absoluteFill} />
        ) : (
          <PhoneText aria-hidden style={styles.initials}>
            {getInitials(name)}
          </PhoneText>
        )}
      </View>
      <PhoneText numberOfLines={1} style={[styles.name, { color }]}>
        {name}
      </PhoneText>
      {mark === 'switch' && <SwitchIcon width={16} color={color} />}
      {mark === 'active' && <CheckIcon width={18} color={color} />}
    </Touchable>
  );
}

/** Its height. */
export const TEAM_ROW = 56;

const styles = StyleSheet.create({
  row: {
    height: TEAM_ROW,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.l,
  },
  icon: {
    width: 28,
    height: 28,
    borderRadius: radius.m,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.blue,
  },
  initials: { ...textStyles.small, fontWeight: '600', color: colors.white },
  name: { ...textStyles.label, fontWeight: '500', flexShrink: 1 },
});
