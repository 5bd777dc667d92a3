/*
 * Lays out sections of options as one virtualized list of titles and rows of cards. `rowsOf`
 * flattens the sections and works out each row's position in advance. Those positions serve the
 * list's item layout, the jump to a section and the report of which section the user has reached.
 * The heights used for them must therefore agree with what is rendered.
 */
import { type ReactNode, type Ref, use, useImperativeHandle, useMemo, useRef } from 'react';
import { FlatList, type NativeScrollEvent, StyleSheet, View } from 'react-native';
import type { CreateCanvas } from '#core';
import { DimensionContext, space } from '../../kit';
import { CreateOptionCard } from './cards/create-option-card';
import { SectionHeader } from './cards/section-header';

type Option = CreateCanvas.CreateOption;

export interface OptionSection {
  id: string;
  title?: string;
  options: readonly Option[];
}

/**
 * An id without any rows scrolls to the top.
 */
export interface OptionListHandle {
  scrollToSection(id: string): void;
}

interface OptionListProps {
  ref?: Ref<OptionListHandle>;
  sections: readonly OptionSection[];
  onClick: (option: Option) => void;
  columns?: number;
  card?: { width: number; height: number };
  empty?: ReactNode;
  /** Told as the user scrolls: the section at the top, or the last one at the end of the list. */
  onSectionReached?: (id: string) => void;
}

/** The width from which on the dialog has its full form. */
const FULL_WIDTH = 688;

/** In a narrow window everything stands in one column. */
export const useIsCompact = () => use(DimensionContext).windowWidth < FULL_WIDTH;

/**
 * The height that `SectionHeader` has to take up. It is calculated with, not measured, so a
 * different real height would shift all offsets after a title.
 */
const TITLE_HEIGHT = 48;
const normalCard = { width: 190, height: 140 };

interface Row {
  key: string;
  sectionId: string;
  title?: string;
  options: readonly Option[];
  /** From the top of the list to the top and the end of the row. */
  start: number;
  end: number;
}

/**
 * Each row starts where the previous one ends. A titled section of five options in two columns,
 * with cards 140 high, gives a title from 0 to 48, then rows of two, two and one, the first ending
 * at 188 plus `space.s`. A section with neither title nor options adds nothing, which lets the
 * list's empty content appear.
 */
function rowsOf(sections: readonly OptionSection[], columns: number, cardHeight: number): Row[] {
  const rows: Row[] = [];
  const add = (row: Omit<Row, 'start' | 'end'>) => {
    const start = rows.at(-1)?.end ?? 0;
    rows.push({ ...row, start, end: start + (row.title ? TITLE_HEIGHT : cardHeight + space.s) });
  };
  for (const { id, title, options } of sections) {
    if (title) add({ key: `${id} title`, sectionId: id, title, options: [] });
    for (let at = 0; at < options.length; at += columns) {
      add({ key: `${id} ${at}`, sectionId: id, options: options.slice(at, at + columns) });
    }
  }
  return rows;
}

/**
 * One unit of tolerance, since scroll positions can be fractions that stop just short of the end.
 */
const isAtEnd = ({ contentOffset, layoutMeasurement, contentSize }: NativeScrollEvent) =>
  contentOffset.y + layoutMeasurement.height >= contentSize.height - 1;

export function OptionList(props: OptionListProps) {
  const { ref, sections, onClick, columns = 2, card = normalCard, empty, onSectionReached } = props;
  const isCompact = useIsCompact();
  const list = useRef<FlatList<Row>>(null);
  /** The list was moved to a section, whose name is not to change when another comes into sight. */
  const isSent = useRef(false);
  // Depends on the card's height alone, so a new `card` object of equal height doesn't rebuild the
  // rows.
  const rows = useMemo(
    () => rowsOf(sections, isCompact ? 1 : columns, card.height),
    [sections, isCompact, columns, card.height],
  );

  useImperativeHandle(ref, () => ({
    scrollToSection(id) {
      const offset = rows.find(({ sectionId }) => sectionId === id)?.start ?? 0;
      // Set before scrolling, so that the scroll event this causes is swallowed by `onScroll`,
      // which clears the mark again.
      isSent.current = true;
      list.current?.scrollToOffset({ offset, animated: false });
    },
  }));

  const onScroll = (event: NativeScrollEvent) => {
    if (isSent.current) {
      isSent.current = false;
      return;
    }
    const { y } = event.contentOffset;
    // At the end the last row counts, because a short last section may never reach the top.
    // Elsewhere it is the first row that ends below the offset: at 48, a title from 0 to 48 is
    // already passed.
    const row = isAtEnd(event) ? rows.at(-1) : rows.find(({ end }) => end > y);
    if (row) onSectionReached?.(row.sectionId);
  };

  return (
    <FlatList
      ref={list}
      data={rows}
      keyExtractor={({ key }) => key}
      renderItem={({ item: { title, options } }) =>
        title ? (
          <SectionHeader title={title} />
        ) : (
          <View style={styles.row}>
            {options.map((option) => (
              <CreateOptionCard
                key={option.id}
                option={option}
                onClick={onClick}
                style={[card, isCompact && styles.wide]}
              />
            ))}
          </View>
        )
      }
      getItemLayout={(_rows, index) => {
        // Gives offset and length from the calculated rows, so the list can jump to rows it hasn't
        // rendered yet.
        const { start = 0, end = 0 } = rows[index] ?? {};
        return { index, offset: start, length: end - start };
      }}
      initialNumToRender={5}
      maxToRenderPerBatch={5}
      windowSize={5}
      updateCellsBatchingPeriod={16}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => onScroll(nativeEvent)}
      ListEmptyComponent={<View>{empty}</View>}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingBottom: space.s },
  row: { flexDirection: 'row', gap: space.s, paddingBottom: space.s },
  wide: { width: '100%' },
});
