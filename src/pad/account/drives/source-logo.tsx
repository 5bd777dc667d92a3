/*
 * Draws a square tile for the drive that a board comes from. Other than for Google, the source
 * picks a white drawing and a ground colour from one table. Google takes the other path, with its
 * own logo on a white ground.
 */
import BoxDrawing from 'lucide-react-native/icons/box';
import Cloud from 'lucide-react-native/icons/cloud';
import PackageOpen from 'lucide-react-native/icons/package-open';
import PencilLine from 'lucide-react-native/icons/pencil-line';
import Tablet from 'lucide-react-native/icons/tablet';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GoogleLogo } from '#common/brand-logos';
import { type BoardSource, Sources } from '#core';
import { radius, WHITE } from '../../kit';

/** Drives in the colours that their users know them by. */
const marks = {
  [Sources.PLIM]: { Drawing: PencilLine, ground: '#3552EE' },
  [Sources.LOCAL]: { Drawing: Tablet, ground: '#727272' },
  [Sources.ONEDRIVE]: { Drawing: Cloud, ground: '#0F6CBD' },
  [Sources.BOX]: { Drawing: BoxDrawing, ground: '#0061D5' },
  [Sources.DROPBOX]: { Drawing: PackageOpen, ground: '#0050D8' },
};

interface SourceLogoProps {
  source: BoardSource;
  /**
   * The side of the tile, as the height follows from `aspectRatio`. The mark takes 0.6 of it, so
   * 40 gives a mark of 24.
   */
  width: number;
  style?: StyleProp<ViewStyle>;
}

export function SourceLogo({ source, width, style }: SourceLogoProps) {
  // Google has no entry in `marks`, so it gets a ground without a `Drawing`. That missing
  // `Drawing` is what brings in `GoogleLogo` below.
  const isGoogle = source === Sources.GOOGLE;
  const { Drawing, ground } = isGoogle ? { ground: WHITE } : marks[source];
  return (
    <View aria-hidden style={[styles.tile, { width, backgroundColor: ground }, style]}>
      {Drawing ? (
        <Drawing color={WHITE} width={width * 0.6} height={width * 0.6} strokeWidth={1.75} />
      ) : (
        <GoogleLogo width={width * 0.6} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    aspectRatio: 1,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
