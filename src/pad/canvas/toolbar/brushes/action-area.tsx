/*
 * Fills one cell of the toolbar with either a plus button or a bin, depending on the action it is
 * given. The button exists only while brushes can be added, whereas the bin stays mounted and is
 * sprung between hidden and shown, so that it can also leave gradually. The bin takes no touches:
 * it merely pictures the state of a drag that is followed elsewhere, and deletes nothing itself.
 */
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { MOST_BRUSHES } from '../../../accessors';
import { T } from '../../../i18n';
import { radius, Touchable, useAppThemeDesign } from '../../../kit';
import { BrushesRailActions, ITEM_SIZE } from '../constants';
import { useSprung } from '../gliding';
import { useBrushes, useLayoutInfoSetters } from '../state';
import { useBrushList } from './use-brush-list';

/** Adds a brush; while one is dragged, it takes what is to be thrown away. */
export function ActionArea({ action }: { action: BrushesRailActions }) {
  const isAdding = action === BrushesRailActions.ADD;
  // Serves as the key of the button: once a brush is added the count differs, and a newly mounted
  // button takes the place of the one that was tapped.
  const { brushesCount } = useBrushes();
  return (
    <View style={styles.area} pointerEvents="box-none">
      {/* Who taps it twice wants one brush. */}
      {isAdding && <AddButton key={brushesCount} />}
      <DeleteTarget action={action} />
    </View>
  );
}

const AddButton = () => {
  const { themeColors } = useAppThemeDesign();
  const { brushesCount } = useBrushes();
  const { add } = useBrushList();
  const { closeAll, showBrushEditor } = useLayoutInfoSetters();
  // At the limit the button stays visible but pale, and is disabled.
  const isFull = brushesCount >= MOST_BRUSHES;
  const onPress = () => {
    // Closing goes first, so that it cannot take away the editor that is shown next. That one
    // opens only if add() reports success.
    closeAll();
    if (add()) showBrushEditor();
  };
  return (
    <Touchable
      aria-label={T('toolbar-add-pen')}
      disabled={isFull}
      onPress={onPress}
      style={[styles.add, isFull && styles.full]}
    >
      <Svg width={28} height={28} viewBox="0 0 28 28">
        <Rect width={28} height={28} rx={14} fill={themeColors.background_3} />
        <Path
          d="M14 8.5V19.5M8.5 14H19.5"
          stroke={themeColors.fill_7}
          strokeWidth={1.75}
          strokeLinecap="round"
        />
      </Svg>
    </Touchable>
  );
};

/** A bin that comes up, opens under a held brush, and shuts over what fell into it. */
function DeleteTarget({ action }: { action: BrushesRailActions }) {
  const { themeColors } = useAppThemeDesign();
  const isThere = action !== BrushesRailActions.ADD;
  const isOpen = action === BrushesRailActions.DELETE_OPEN;
  // Serves as opacity and scale at once, so at 0 nothing of the bin is seen over the plus button.
  const scale = useSprung(isThere ? 1 : 0);
  const openness = useSprung(isOpen ? 1 : 0);
  // One spring moves the lid in both ways: half open it is turned by 16 degrees and raised by 1.5.
  const rotate = openness.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '-32deg'] });
  const translateY = openness.interpolate({ inputRange: [0, 1], outputRange: [0, -3] });
  // The colour follows the action at once, while the lid is still on its way.
  const lines = {
    stroke: isOpen ? themeColors.status_red : themeColors.fill_2,
    strokeWidth: 1.75,
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
    fill: 'none',
  } as const;
  return (
    <Animated.View style={[styles.bin, { opacity: scale, transform: [{ scale }] }]}>
      <Svg width={28} height={28} viewBox="0 0 28 28" style={styles.part}>
        <Path
          d="M7.5 10.5L8.4 21.2C8.5 22.3 9.3 23 10.4 23H17.6C18.7 23 19.5 22.3 19.6 21.2L20.5 10.5"
          {...lines}
        />
        <Path d="M12 14V19M16 14V19" {...lines} />
      </Svg>
      <Animated.View style={[styles.part, styles.lid, { transform: [{ translateY }, { rotate }] }]}>
        <Svg width={28} height={28} viewBox="0 0 28 28">
          <Path
            d="M5.5 8H22.5M11 8V6.6C11 5.7 11.6 5 12.6 5H15.4C16.4 5 17 5.7 17 6.6V8"
            {...lines}
          />
        </Svg>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  area: { width: ITEM_SIZE, height: ITEM_SIZE },
  add: {
    width: ITEM_SIZE,
    height: ITEM_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
  },
  full: { opacity: 0.4 },
  bin: { position: 'absolute', top: 8, left: 8, width: 28, height: 28, pointerEvents: 'none' },
  part: { position: 'absolute' },
  /** Turns about its hinge. */
  lid: { width: 28, height: 28, transformOrigin: '5.5px 8px' },
});
