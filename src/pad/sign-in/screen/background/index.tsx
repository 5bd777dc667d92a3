import { StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { palettes } from '#common/drawings';
import { useAppThemeDesign } from '../../../kit';
import { Coast } from './coast';
import { Sky } from './sky';

/** Two people are drawing in opposite corners; the middle is left to the sign-in. */
export function LoginBackground() {
  const { isDark } = useAppThemeDesign();
  const colors = isDark ? palettes.night : palettes.day;
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, styles.background]}>
      <View style={[styles.picture, styles.topRight]}>
        <Svg width="100%" height="100%" viewBox={WHOLE} preserveAspectRatio="xMaxYMin meet">
          <Sky colors={colors} isNight={isDark} />
        </Svg>
      </View>
      <View style={[styles.picture, styles.bottomLeft]}>
        <Svg width="100%" height="100%" viewBox={WHOLE} preserveAspectRatio="xMinYMax meet">
          <Coast colors={colors} />
        </Svg>
      </View>
    </View>
  );
}

/** Both pictures fill a corner of such a square, so that they shrink with the window. */
const WHOLE = '0 0 1024 1024';

const styles = StyleSheet.create({
  background: { overflow: 'hidden', pointerEvents: 'none' },
  picture: { position: 'absolute', width: '100%', height: '100%', minWidth: 640, minHeight: 640 },
  topRight: { top: 0, right: 0 },
  bottomLeft: { bottom: 0, left: 0 },
});
