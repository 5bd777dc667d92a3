import { StyleSheet, View } from 'react-native';
import { useOnBottomBarTouchStart, useSidePanelState } from '../../accessors';
import { space, usePadResponsiveLayout } from '../../kit';
import { PageGroup } from './page-group';
import { ZoomGroup } from './zoom-group';

/** Zoom and pages. */
export function BottomBar() {
  const { isPaginationLeft } = useSidePanelState();
  const onTouchStart = useOnBottomBarTouchStart();
  const { canvasWidth } = usePadResponsiveLayout();
  // The panel leaves nothing to work with.
  if (canvasWidth < NARROWEST) return null;
  return (
    <View onTouchStart={onTouchStart} style={[styles.bar, isPaginationLeft && styles.mirrored]}>
      <View style={styles.end}>
        <ZoomGroup />
      </View>
      <PageGroup />
    </View>
  );
}

const NARROWEST = 160;

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    right: space.xs,
    bottom: space.xs,
    left: space.xs,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  mirrored: { flexDirection: 'row-reverse' },
  /** Holds the end of the bar for the other group where there is nothing to zoom. */
  end: { pointerEvents: 'box-none' },
});
