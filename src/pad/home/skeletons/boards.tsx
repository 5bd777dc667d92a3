/*
 * Draws placeholders for the boards, either as a grid of cards or as rows of a list. Both work out
 * rectangles from the current layout and leave the drawing and the animation to Shimmer.
 */
import { StyleSheet, View } from 'react-native';
import { radius, space, useAppThemeDesign, usePadResponsiveLayout } from '../../kit';
import { useCardLayout } from '../board-items/card-size';
import { Shimmer } from './shimmer';

const ROWS = 3;

/** Stands for the cards while the boards are loading. */
export function SkeletonBoardGrid() {
  const { themeColors, themeStyles } = useAppThemeDesign();
  const { width, height, numColumns } = useCardLayout();
  // For a card 300 wide this gives 115, from 114.6, and the two text bars then start at 131 and
  // 151.
  const picture = Math.round(0.382 * width);
  const bars = [
    { x: 0, y: 0, width, height: picture },
    { x: 16, y: picture + 16, width: 100, height: 14 },
    { x: 16, y: picture + 36, width: 180, height: 14 },
  ];
  return (
    <View style={styles.grid}>
      {Array.from({ length: ROWS * numColumns }, (_, at) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: they are all the same
          key={at}
          style={[styles.card, themeStyles.basic, { width, borderColor: themeColors.border_1 }]}
        >
          <Shimmer width={width} height={height} bars={bars} />
        </View>
      ))}
    </View>
  );
}

/** Stands for the rows while the boards are loading. */
export function SkeletonBoardList() {
  const { windowWidth } = usePadResponsiveLayout();
  // What the side panel leaves of the window, less a margin on both sides.
  const width = windowWidth - __SIDE_WIDTH__ - 2 * space.l;
  // Five rows, 60 apart. The last ends at 258 + 24 = 282, the height passed to Shimmer, so the two
  // change together. At a width of 1000 the bars of a row start at 0, 416, 616 and 816.
  const bars = [18, 78, 138, 198, 258].flatMap((y) => [
    { x: 0, y, width: 0.2 * width, height: 24 },
    ...[0.4, 0.6, 0.8].map((part) => ({
      x: part * width + 16,
      y,
      width: 0.1 * width,
      height: 24,
    })),
  ]);
  return <Shimmer width={width} height={282} bars={bars} />;
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: space.s },
  card: { borderWidth: 1, borderRadius: radius.s, overflow: 'hidden' },
});
