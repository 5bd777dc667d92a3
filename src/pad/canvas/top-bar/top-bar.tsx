import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { ToolbarPositions, useToolbarPosition } from '#core';
import { usePresentationState } from '../../accessors';
import { space, usePadResponsiveLayout } from '../../kit';
import { BoardGroup } from './board-group';
import { FollowBar } from './follow-bar';
import { OptionMenu } from './option-menu';
import { PresentationTip } from './presentation/presentation-tip';
import { PresentationWork } from './presentation/presentation-work';

/** The bar over an ordinary board. */
export function TopBar() {
  const { presentationOn } = usePresentationState();
  const toolbarPosition = useToolbarPosition();
  const { isSmallWidth } = usePadResponsiveLayout();
  const isMirrored = presentationOn && toolbarPosition !== ToolbarPositions.RIGHT;
  const presentingMark = useRef<View>(null);
  return (
    <View style={styles.bar}>
      <PresentationWork />
      <PresentationTip markRef={presentingMark} />
      {!presentationOn && (
        <View style={styles.left}>
          <BoardGroup />
        </View>
      )}
      <View style={[styles.right, isMirrored && styles.mirrored]}>
        <OptionMenu isMirrored={isMirrored} presentingMarkRef={presentingMark} />
      </View>
      <View style={[styles.middle, isSmallWidth && styles.below]}>
        <FollowBar />
      </View>
    </View>
  );
}

const HEIGHT = 48;

const styles = StyleSheet.create({
  bar: {
    height: HEIGHT,
    margin: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  left: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    marginRight: space.m,
    overflow: 'hidden',
    pointerEvents: 'box-none',
  },
  right: {
    flexGrow: 1,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
  mirrored: { justifyContent: 'flex-start' },
  middle: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  /** Where it would lie over what stands at the ends of the bar. */
  below: { top: HEIGHT, bottom: -HEIGHT },
});
