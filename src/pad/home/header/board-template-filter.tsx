import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { filterIds, useBoardsFilter, useSetBoardsFilter } from '#core';
import { T } from '../../i18n';
import { radius, space, ThemedText, Touchable, textStyles, useAppThemeDesign } from '../../kit';

const filters = [filterIds.All, filterIds.Mine, filterIds.PublicTemplate] as const;

/** Chooses whose templates are listed. */
export function BoardTemplateFilter() {
  const { themeColors } = useAppThemeDesign();
  const { id: current } = useBoardsFilter();
  const setFilter = useSetBoardsFilter();
  const isOffered = filters.some((id) => id === current);
  useEffect(() => {
    if (!isOffered) setFilter(filterIds.All);
  }, [isOffered, setFilter]);
  return (
    <View role="radiogroup" style={styles.filters}>
      {filters.map((id) => {
        const isActive = id === current;
        return (
          <Touchable
            key={id}
            role="radio"
            aria-checked={isActive}
            feedback="tint"
            onPress={() => setFilter(id)}
            style={[
              styles.pill,
              { borderColor: isActive ? themeColors.background_10 : themeColors.border_3 },
              isActive && { backgroundColor: themeColors.background_10 },
            ]}
          >
            <ThemedText
              value={T('home-board-template-filter', { id })}
              style={[
                textStyles.note,
                { color: isActive ? themeColors.fill_13 : themeColors.fill_1 },
              ]}
            />
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  filters: { flexDirection: 'row', gap: space.xs },
  pill: {
    height: 32,
    paddingHorizontal: space.m,
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.round,
  },
});
