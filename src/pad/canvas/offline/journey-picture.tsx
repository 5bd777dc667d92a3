/*
 * Draws a row of two round icons with three dots and an arrow between them. The prop 'to' decides
 * which icon comes first: the journey reads from left to right, and the destination stands out by
 * its stronger colours. It is decoration only and hidden from screen readers.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { fixedColors, radius, space, useAppThemeDesign, WHITE } from '../../kit';
import {
  ArrowRightwardDynamicSvg,
  CloudDynamicSvg,
  type IconView,
  LightTabletDynamicSvg,
} from '../../kit/icons';

interface JourneyPictureProps extends Pick<ViewProps, 'style'> {
  to: 'device' | 'service';
  /** On a dialog that is dark in both themes. */
  isDark?: boolean;
}

/** Shows where a board goes. */
export function JourneyPicture({ to, isDark, style }: JourneyPictureProps) {
  const { themeColors } = useAppThemeDesign(isDark ? 'dark' : undefined);
  // The list must be made anew in each render, because reverse() turns it round in place. For
  // 'device' it reads cloud, tablet; for 'service' tablet, cloud. A list shared between renders
  // would flip back every second time.
  const ends = [CloudDynamicSvg, LightTabletDynamicSvg];
  const [From, To] = to === 'device' ? ends : ends.reverse();
  return (
    <View
      aria-hidden
      style={[styles.picture, { backgroundColor: themeColors.background_8 }, style]}
    >
      {From && <Place Icon={From} ground={themeColors.background_3} fill={themeColors.fill_2} />}
      <View style={styles.way}>
        {[0.25, 0.5, 0.75].map((opacity) => (
          <View
            key={opacity}
            style={[styles.dot, { opacity, backgroundColor: themeColors.plim_blue }]}
          />
        ))}
        <ArrowRightwardDynamicSvg fill={themeColors.plim_blue} />
      </View>
      {To && <Place Icon={To} ground={fixedColors.application} fill={WHITE} />}
    </View>
  );
}

/**
 * The colours come from the caller, so start and destination share one shape.
 */
const Place = ({ Icon, ground, fill }: { Icon: IconView; ground: string; fill: string }) => (
  <View style={[styles.place, { backgroundColor: ground }]}>
    <Icon fill={fill} width={40} />
  </View>
);

/**
 * A place is 88 wide and may shrink in a narrow row; the aspect ratio then lowers its height too,
 * so it stays round.
 */
const styles = StyleSheet.create({
  picture: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.l,
    paddingHorizontal: space.s,
    borderRadius: radius.m,
  },
  place: {
    flexShrink: 1,
    width: 88,
    aspectRatio: 1,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
  },
  way: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  dot: { width: 6, height: 6, borderRadius: radius.round },
});
