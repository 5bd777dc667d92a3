import { StyleSheet, View } from 'react-native';
import { DeviceTypes } from '#core';
import { radius, type ThemeName, useThemeDesign } from '../../kit';
import {
  BoardDeviceSvg,
  BrowserDeviceSvg,
  type IconView,
  PhoneDeviceSvg,
  SeveralDevicesSvg,
  TabletDeviceSvg,
} from '../../kit/icons';

/** A user may be on a board with more than one device. */
export const AvatarDeviceTypes = { ...DeviceTypes, MORE: 'more' } as const;
export type AvatarDeviceTypes = (typeof AvatarDeviceTypes)[keyof typeof AvatarDeviceTypes];

const icons: Record<AvatarDeviceTypes, IconView> = {
  [AvatarDeviceTypes.PLIM]: BoardDeviceSvg,
  [AvatarDeviceTypes.WEB]: BrowserDeviceSvg,
  [AvatarDeviceTypes.MOBILE]: PhoneDeviceSvg,
  [AvatarDeviceTypes.PAD]: TabletDeviceSvg,
  [AvatarDeviceTypes.MORE]: SeveralDevicesSvg,
};

interface DeviceIconProps {
  deviceType?: AvatarDeviceTypes;
  size: number;
  theme?: Exclude<ThemeName, 'context'>;
}

/** The kind of device that somebody is seen through, as a badge for their avatar. */
export function DeviceIcon({ deviceType, size, theme }: DeviceIconProps) {
  const { themeColors } = useThemeDesign(theme);
  const Icon = deviceType && icons[deviceType];
  if (!Icon) return null;
  const ground = { width: size, height: size, backgroundColor: themeColors.background_1 };
  return (
    <View style={[styles.badge, ground]}>
      <Icon fill={themeColors.fill_1} width={size - ROOM} />
    </View>
  );
}

/** Between the icon and the edge of its badge, on both sides together. */
const ROOM = 4;

const styles = StyleSheet.create({
  badge: { borderRadius: radius.round, alignItems: 'center', justifyContent: 'center' },
});
