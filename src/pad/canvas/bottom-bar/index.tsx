import { StyleSheet, View } from 'react-native';
import { useActiveBoard, useOnBottomBarTouchStart, usePages } from '../../accessors';
import { useSetBoardActivePage } from '../../boards/pages/page-actions';
import { T } from '../../i18n';
import { IconButton, space, ThemedText, textStyles, useThemeDesign } from '../../kit';
import { ArrowLeftwardDynamicSvg, ArrowRightwardDynamicSvg } from '../../kit/icons';

/** Zoom and pages. */
export function BottomBar() {
  const { themeColors } = useThemeDesign();
  const { activePageId } = useActiveBoard();
  const { pages } = usePages();
  const showPage = useSetBoardActivePage();
  const onTouchStart = useOnBottomBarTouchStart();
  const place = pages.findIndex(({ pageId }) => pageId === activePageId);
  const [former, next] = [pages[place - 1], pages[place + 1]];
  if (pages.length < 2) return null;
  return (
    <View style={styles.bar} onTouchStart={onTouchStart}>
      <IconButton
        Icon={ArrowLeftwardDynamicSvg}
        label={T('home-page', { id: 'previous' })}
        disabled={!former}
        onPress={() => former && showPage(former.pageId)}
      />
      <ThemedText
        value={`${place + 1} / ${pages.length}`}
        style={[styles.count, { color: themeColors.fill_1 }]}
      />
      <IconButton
        Icon={ArrowRightwardDynamicSvg}
        label={T('home-page', { id: 'next' })}
        disabled={!next}
        onPress={() => next && showPage(next.pageId)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    right: space.m,
    bottom: space.m,
    flexDirection: 'row',
    alignItems: 'center',
  },
  count: textStyles.note,
});
