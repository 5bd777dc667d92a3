/*
 * Shows the pages of the active board as a scrolling list of images, under a bar with a back
 * button, the board's name and a note that it is view-only. Closing goes through a performer that
 * works on the store, so the component keeps no state of its own.
 */
import { FlatList, Image, StyleSheet, View } from 'react-native';
import { actions, backgroundColors, IdleBoard, makePerformer } from '#core';
import { useActiveBoard, usePages } from '../accessors';
import { T } from '../i18n';
import {
  IconButton,
  radius,
  space,
  ThemedText,
  textStyles,
  useAppThemeDesign,
  useWindowSize,
} from '../kit';
import { ArrowLeftwardDynamicSvg } from '../kit/icons';
import { Bar } from './bar';

const WIDEST_PAGE = 960;

const useCloseBoard = makePerformer(({ dispatch }) => {
  // Home is shown before the board is let go. The other way round there would be a state with the
  // idle board active and home still hidden.
  dispatch(actions.ui.setHomeVisible(true));
  dispatch(actions.channel.setActiveBoard(IdleBoard));
});

/** The pages of the open board, to look at: they can't be drawn on while there is no canvas. */
export function OpenBoard() {
  const { themeStyles, themeColors } = useAppThemeDesign();
  const { boardName, backgroundColor } = useActiveBoard().activeBoard;
  const { pages } = usePages();
  const closeBoard = useCloseBoard();
  const { windowWidth } = useWindowSize();
  // Keeps the list's padding free on both sides. Were space.l 24, a window of 800 would give 752,
  // while one of 1200 would give 1152 and be held to 960.
  const width = Math.min(windowWidth - 2 * space.l, WIDEST_PAGE);
  // An empty colour falls back as well, not just a missing one. The ground shows wherever the
  // image leaves part of the page uncovered.
  const ground = { width, backgroundColor: backgroundColor || backgroundColors.BC01 };
  // The preview comes first and the thumbnail serves where there is none. Either is fitted whole
  // into the page, whose shape does not depend on the image.
  return (
    <View style={[styles.screen, themeStyles.basic]}>
      <Bar>
        <IconButton Icon={ArrowLeftwardDynamicSvg} label={T('home-back')} onPress={closeBoard} />
        <ThemedText
          role="heading"
          value={boardName || T('default-untitled')}
          numberOfLines={1}
          style={styles.title}
        />
        <ThemedText
          value={T('home-view-only')}
          style={[styles.note, { color: themeColors.fill_2 }]}
        />
      </Bar>
      <FlatList
        data={pages}
        keyExtractor={({ pageId }) => pageId}
        renderItem={({ item: { previewUrlV2, thumbnailUrlV2 } }) => (
          <View style={[styles.page, ground, { borderColor: themeColors.border_3 }]}>
            <Image
              source={{ uri: previewUrlV2 || thumbnailUrlV2 }}
              resizeMode="contain"
              style={StyleSheet.absoluteFill}
            />
          </View>
        )}
        contentContainerStyle={styles.pages}
      />
    </View>
  );
}

/**
 * Pages get their height from the ratio: a width of 960 makes 720.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  title: { flexGrow: 1, ...textStyles.title },
  note: textStyles.note,
  pages: { padding: space.l, gap: space.s, alignItems: 'center' },
  page: { aspectRatio: 4 / 3, borderWidth: 1, borderRadius: radius.s, overflow: 'hidden' },
});
