/*
 * Shows the menu that picks which comment threads are shown. The entries come from the shared
 * filter table, and the filter in the thread state marks the current one with a check and a
 * heavier font. Pressing an entry writes the filter to the store, applies it to the canvas markers
 * and then closes the menu through the owner's callback, so the menu holds no state of its own.
 */
import { StyleSheet, View } from 'react-native';
import { filterMarkers } from '#common/canvas/filter-markers';
import {
  actions,
  annotationType,
  makePerformer,
  ThreadFilter,
  type ThreadFilterState,
  threadFilterState,
} from '#core';
import { ALL_PAGES, useGetThreadSidePanelData, useThread } from '../../../accessors';
import { T } from '../../../i18n';
import {
  Cover,
  colors,
  PhoneText,
  radius,
  STATUS_BAR,
  space,
  Touchable,
  textStyles,
} from '../../../kit';
import { CheckIcon } from '../../../kit/icons';
import { useBackKey } from '../../../router';
import { filterTexts } from './filter-texts';

/** The canvas shows the same threads as the list. */
const useFilterThreads = makePerformer(({ dispatch }, filter: ThreadFilterState) => {
  // Both calls must get the same filter value: the store takes it as it is, the markers take a
  // ThreadFilter built from it. With only one of them, store and canvas would go by different
  // filters.
  dispatch(actions.annotation.setFilterIndex(annotationType.CommentThread, filter));
  filterMarkers(new ThreadFilter(filter));
});

export function CommentFilterMenu({ onClose }: { onClose: () => void }) {
  const { filterIndex } = useThread();
  // Counted with ALL_PAGES, and added to the Unread entry alone: 3 gives the label followed by "
  // (3)", while 0 leaves the bare label.
  const { unReadNum } = useGetThreadSidePanelData()(ALL_PAGES);
  const filterThreads = useFilterThreads();
  useBackKey(() => {
    onClose();
    return true;
  });
  return (
    <Cover onClose={onClose}>
      <View role="menu" style={styles.menu}>
        {filterTexts.map(({ filter, id }) => (
          <Touchable
            key={id}
            role="menuitem"
            aria-current={filter === filterIndex || undefined}
            feedback="tint"
            onPress={() => {
              filterThreads(filter);
              onClose();
            }}
            style={styles.item}
          >
            <PhoneText style={[styles.text, filter === filterIndex && styles.chosen]}>
              {T('Comments', { id })}
              {filter === threadFilterState.Unread && unReadNum > 0 && ` (${unReadNum})`}
            </PhoneText>
            {filter === filterIndex && <CheckIcon width={18} color={colors.blue} />}
          </Touchable>
        ))}
      </View>
    </Cover>
  );
}

const TOP = 93;

const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    top: TOP + STATUS_BAR,
    right: space.s,
    width: 172,
    paddingVertical: space.xxs,
    borderRadius: radius.m,
    backgroundColor: colors.white,
    boxShadow: colors.lightShadow,
  },
  item: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space.m,
  },
  text: { ...textStyles.note, fontWeight: '400' },
  chosen: { fontWeight: '500' },
});
