import { StyleSheet, View } from 'react-native';
import { AvatarView, fixedColors, radius, type ThemeName, useThemeDesign, WHITE } from '../../kit';
import { CallSvg } from '../../kit/icons';
import { type AvatarDeviceTypes, DeviceIcon } from './device-icon';
import type { GuestAvatarInfo } from './guest-avatars';

interface FollowAvatarProps {
  guestAvatar: GuestAvatarInfo;
  /** The user follows them. */
  isFocus?: boolean;
  /** The user follows them, but has paused. */
  isLost?: boolean;
  /** They ask everyone to follow. */
  isSpoted?: boolean;
  deviceType?: AvatarDeviceTypes;
  theme?: Exclude<ThemeName, 'context'>;
}

/** Somebody on the board, with what they have to do with following. */
export function FollowAvatar({
  guestAvatar,
  isFocus,
  isLost,
  isSpoted,
  deviceType,
  theme,
}: FollowAvatarProps) {
  const { themeColors } = useThemeDesign(theme);
  const ring = isLost ? themeColors.status_red : themeColors.status_green;
  return (
    <View style={[styles.ring, isFocus && { borderColor: ring }]}>
      {/* The name stands beside it, or names what it is pressed for. */}
      <AvatarView aria-hidden avatar={guestAvatar.data} style={styles.avatar} />
      {isSpoted && (
        <View style={styles.call}>
          <CallSvg fill={WHITE} width={10} />
        </View>
      )}
      {deviceType && (
        <View style={styles.device}>
          <DeviceIcon deviceType={deviceType} size={16} theme={theme} />
        </View>
      )}
    </View>
  );
}

const RING = 2;
/** So far a badge reaches beyond the ring. */
const BEYOND = -2;

const styles = StyleSheet.create({
  ring: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: RING,
    borderColor: 'transparent',
    borderRadius: radius.round,
  },
  avatar: { width: 28, height: 28 },
  call: {
    position: 'absolute',
    top: BEYOND,
    right: BEYOND,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: fixedColors.application,
  },
  device: { position: 'absolute', right: BEYOND, bottom: BEYOND },
});
