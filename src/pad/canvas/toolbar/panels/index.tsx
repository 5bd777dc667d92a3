/*
 * Lays out the two panels of the toolbar and works out how tall each one is and where its slider
 * stands. The paint panel has the brush rail, a divider and a few tools below; the normal panel
 * has a list of tools alone. Nothing is measured: heights and places are summed from the constants
 * that the styles use, so a change of padding or size must be made in both. ToolPanel gets the
 * results and does the opening and closing.
 */
import { StyleSheet, View } from 'react-native';
import { ToolbarPensStyles, useToolbarPensStyle } from '#core';
import { space, useAppThemeDesign } from '../../../kit';
import { PaintToolList, useRailSlots } from '../brushes/rail';
import { middleOf, railHeight } from '../brushes/rail-slots';
import { DIVIDER_HEIGHT, ITEM_SIZE, ToolModes } from '../constants';
import { Gliding } from '../gliding';
import { useItemInHand } from '../normal-tools/item-in-hand';
import { middleOfItem, ToolList, useOfferedTools } from '../normal-tools/tool-list';
import { Slider } from '../slider';
import { useBrushes } from '../state';
import { ToolPanel } from './tool-panel';

/** Room under the last tool of the paint panel. */
const BELOW_TOOLS = 6;

/**
 * Whether a panel is open is held by the caller. onOpen only asks for it, from the switch that a
 * closed panel shows.
 */
interface PanelProps {
  isOpen: boolean;
  onOpen: () => void;
}

/** The brushes, and the tools that people use beside them. */
export function PaintPanel({ isOpen, onOpen }: PanelProps) {
  const { selectedBrush, brushes, isPainting } = useBrushes();
  const { themeColors } = useAppThemeDesign();
  const { upper } = useOfferedTools();
  const slots = useRailSlots();
  const isMini = useToolbarPensStyle() === ToolbarPensStyles.MINIMALIST;
  const itemInHand = useItemInHand();

  // The divider starts here, below the inset, the rail and one more ITEM_SIZE. The rail's height
  // depends on its slots, so the tools below move when the slots change.
  const top = space.s + railHeight(slots) + ITEM_SIZE;
  const place = brushes.findIndex(({ id }) => id === selectedBrush.id);
  const middle = middleOfItem(upper, itemInHand);
  // The place counts from the top of the panel: the second tool of the list gives top +
  // DIVIDER_HEIGHT + 1.5 * ITEM_SIZE. A tool that isn't in the list stays undefined, which leaves
  // the slider to the brush.
  const ofItem = middle === undefined ? undefined : top + DIVIDER_HEIGHT + middle;
  // A realistic brush that is in the hand comes out by itself.
  const ofBrush = isPainting && isMini ? space.s + middleOf(slots, place) : undefined;
  // A tool's place wins over the brush's, and with neither the slider hides. The rail goes in as
  // overhang because the layer of the children is clipped, and a brush that comes out would be cut
  // off there.
  return (
    <ToolPanel
      mode={ToolModes.PAINT}
      isOpen={isOpen}
      openHeight={top + DIVIDER_HEIGHT + ITEM_SIZE * upper.length + BELOW_TOOLS}
      onOpen={onOpen}
      overhang={
        <View style={styles.rail} pointerEvents="box-none">
          <PaintToolList />
        </View>
      }
    >
      <Slider middle={ofItem ?? ofBrush} />
      <Gliding y={top} style={styles.tools}>
        <View style={[styles.divider, { backgroundColor: themeColors.border_3 }]} />
        <ToolList items={upper} />
      </Gliding>
    </ToolPanel>
  );
}

/** All tools that are no brushes. */
export function NormalPanel({ isOpen, onOpen }: PanelProps) {
  const { lower } = useOfferedTools();
  const middle = middleOfItem(lower, useItemInHand());
  // The list is padded by space.s above and below. The height counts both, the slider only the
  // upper one, so the first tool has its middle at space.s + ITEM_SIZE / 2.
  return (
    <ToolPanel
      mode={ToolModes.NORMAL}
      isOpen={isOpen}
      openHeight={ITEM_SIZE * lower.length + 2 * space.s}
      onOpen={onOpen}
    >
      <View style={styles.lower}>
        <ToolList items={lower} />
      </View>
      <Slider middle={middle === undefined ? undefined : middle + space.s} />
    </ToolPanel>
  );
}

/**
 * The divider's margins fill up its 2 units to exactly DIVIDER_HEIGHT, the amount that the sums in
 * PaintPanel count for it.
 */
const styles = StyleSheet.create({
  rail: { marginTop: space.s - space.hair },
  tools: { left: space.hair },
  lower: { paddingVertical: space.s, paddingHorizontal: space.hair },
  divider: {
    width: 24,
    height: 2,
    marginVertical: (DIVIDER_HEIGHT - 2) / 2,
    alignSelf: 'center',
  },
});
