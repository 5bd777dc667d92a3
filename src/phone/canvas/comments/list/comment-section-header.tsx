/*
 * Draws the heading above a section of threads, with a button that shows the current filter and
 * toggles its menu. Whether the menu is open is kept by the owner: the header only receives the
 * flag and hands back its opposite on a press. The filter name is looked up from the thread state
 * in the same table that the menu lists.
 */
import { StyleSheet, View } from 'react-native';
import { type ThreadSection, useThread } from '../../../accessors';
import { T } from '../../../i18n';
import { colors, HAIRLINE, PhoneText, space, Touchable, textStyles } from '../../../kit';
import { DownIcon } from '../../../kit/icons';
import { filterTexts } from './filter-texts';

const titles = { current: 'CurrentPage', other: 'OtherPage', unattached: 'Unattached' } as const;

interface CommentSectionHeaderProps {
  titleKey: ThreadSection['key'];
  /**
   * Without it the header is a plain title and the menu cannot be opened from here.
   */
  showTypeFilter: boolean;
  filterVisible: boolean;
  setFilterVisible: (isVisible: boolean) => void;
}

/** Says where the threads below stand, and which of them are shown. */
export function CommentSectionHeader(props: CommentSectionHeaderProps) {
  const { titleKey, showTypeFilter, filterVisible, setFilterVisible } = props;
  const { filterIndex } = useThread();
  // A filter index that is not in the table falls back to the first entry, All, so there is an id
  // to translate.
  const chosen = filterTexts.find(({ filter }) => filter === filterIndex) ?? filterTexts[0];
  return (
    <View style={styles.header}>
      <PhoneText role="heading" numberOfLines={1} style={styles.title}>
        {T('Comments', { id: titles[titleKey] })}
      </PhoneText>
      {showTypeFilter && (
        <Touchable
          aria-haspopup="menu"
          aria-expanded={filterVisible}
          hitSlop={SLOP}
          onPress={() => setFilterVisible(!filterVisible)}
          style={styles.filter}
        >
          <PhoneText style={styles.filterText}>{T('Comments', { id: chosen.id })}</PhoneText>
          <DownIcon width={16} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * The button is 44 high, so 3 above and below make 50, which stays within the header's 56. The
 * wide left side reaches over towards the title.
 */
const SLOP = { top: 3, bottom: 3, left: 80, right: 20 };

const styles = StyleSheet.create({
  header: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: space.m,
    borderTopWidth: HAIRLINE,
    borderTopColor: colors.edge,
    backgroundColor: colors.white,
  },
  title: { fontWeight: '600' },
  filter: { height: 44, flexDirection: 'row', alignItems: 'center', gap: space.xxs },
  filterText: textStyles.note,
});
