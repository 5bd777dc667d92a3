/*
 * Draws the three filters of the comment list as a radio group, each with its label and count. The
 * current filter comes in as a prop; a press only dispatches the new one to the store, and the
 * mark moves when that comes back as filterIndex. Nothing is kept here.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { actions, annotationType, threadFilterState, useAppDispatch } from '#core';
import { T } from '../../../i18n';
import {
  ChoiceGroup,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';

interface Counts {
  unResolvedNum: number;
  unReadNum: number;
  allNum: number;
}

interface ThreadSegmentsProps {
  filterIndex: number;
  counts: Counts;
}

/**
 * The order here is the order on screen. Each count must name a field of Counts, and each label is
 * both the text key and the React key, so labels must differ.
 */
const segments = [
  { filter: threadFilterState.Unresolved, label: 'comment-unresolved', count: 'unResolvedNum' },
  { filter: threadFilterState.Unread, label: 'comment-unread', count: 'unReadNum' },
  { filter: threadFilterState.All, label: 'comment-all', count: 'allNum' },
] as const;

/** Chooses which threads are listed, and tells how many there are of each kind. */
export function ThreadSegments({ filterIndex, counts }: ThreadSegmentsProps) {
  const { themeColors } = useAppThemeDesign();
  const dispatch = useAppDispatch();
  // This is -1 when the filter matches no segment; then none is checked and both inner dividers
  // show.
  const chosen = segments.findIndex(({ filter }) => filter === filterIndex);
  return (
    <ChoiceGroup role="radiogroup" style={styles.segments}>
      {segments.map(({ filter, label, count }, at) => {
        const isChosen = at === chosen;
        const text = {
          color: isChosen ? themeColors.fill_13 : themeColors.fill_1,
          fontWeight: isChosen ? '500' : '400',
        } as const;
        // A divider is coloured only between two segments that are not chosen. With the first
        // chosen, only the one before the third shows; with the middle one chosen, none does. An
        // uncoloured divider keeps its width, so the segments do not shift.
        const isParted = at > 0 && !isChosen && at - 1 !== chosen;
        return (
          <Fragment key={label}>
            <View
              style={[styles.divider, isParted && { backgroundColor: themeColors.background_7 }]}
            />
            <Touchable
              role="radio"
              feedback="tint"
              aria-checked={isChosen}
              aria-label={`${T(label)}, ${counts[count]}`}
              onPress={() =>
                dispatch(actions.annotation.setFilterIndex(annotationType.CommentThread, filter))
              }
              style={[styles.segment, isChosen && { backgroundColor: themeColors.background_10 }]}
            >
              <ThemedText value={T(label)} numberOfLines={1} style={[styles.label, text]} />
              <ThemedText value={counts[count]} style={[styles.count, text]} />
            </Touchable>
          </Fragment>
        );
      })}
    </ChoiceGroup>
  );
}

const styles = StyleSheet.create({
  segments: {
    height: 86,
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: space.xs,
    marginHorizontal: space.m,
  },
  segment: {
    flex: 1,
    minWidth: 48,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xxs,
    borderRadius: radius.m,
  },
  divider: { width: 1, height: 48 },
  label: textStyles.note,
  count: { ...textStyles.title, fontVariant: ['tabular-nums'] },
});
