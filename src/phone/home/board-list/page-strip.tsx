/*
 * Shows pages in a horizontal list that stops at one full width at a time, or a single placeholder
 * item when there are none. A tap on a page hands it to the caller through openPage. The
 * placeholder tells by its label and its tap whether the pages are still unknown or the board has
 * none.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import type { PageInfo } from '#core';
import { BoardItem } from '../../boards/board-item';
import { T } from '../../i18n';
import { showToast } from '../../kit';

const WIDTH = PHONE__WIDTH__;
/**
 * The strip keeps this height with pages and with the placeholder, so what lies around it needn't
 * move when the pages come.
 */
export const STRIP_HEIGHT = WIDTH / PHONE__BOARD_SCALE__;

interface PageStripProps {
  pages: readonly PageInfo[];
  /** They are still on their way, or didn't come. */
  areUnknown: boolean;
  /**
   * Called for real pages only; the placeholder has none to hand over.
   */
  openPage: (page: PageInfo) => void;
}

/**
 * People count from one, so index 0 is read out with the number 1.
 */
const nameOfPage = (index: number) => `${T('Navigation', { id: 'Page' })} ${index + 1}`;

/** The pages of the selected board side by side, one at a time. */
export const PageStrip = ({ pages, areUnknown, openPage }: PageStripProps) => (
  <View style={styles.strip}>
    {pages.length > 0 ? (
      <FlatList
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        data={pages}
        keyExtractor={({ pageId }) => pageId}
        getItemLayout={(_, index) => ({ index, length: WIDTH, offset: WIDTH * index })}
        initialNumToRender={1}
        windowSize={3}
        renderItem={({ item, index }) => (
          <BoardItem
            label={nameOfPage(index)}
            width={WIDTH}
            uri={item.thumbnailUrlV2}
            index={1}
            pageCount={1}
            click={() => openPage(item)}
          />
        )}
      />
    ) : (
      <BoardItem
        label={areUnknown ? nameOfPage(0) : T('HomePage', { id: 'MainEmptyTitle' })}
        width={WIDTH}
        uri=""
        index={1}
        pageCount={1}
        click={areUnknown ? undefined : () => showToast(T('HomePage', { id: 'MainEmptyTitle' }))}
      />
    )}
  </View>
);

const styles = StyleSheet.create({ strip: { width: WIDTH, height: STRIP_HEIGHT } });
