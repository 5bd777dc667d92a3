/*
 * Offers the filters for templates as pills, and sets a current filter that isn't among them back
 * to All.
 */
import { useEffect } from 'react';
import { filterIds, useBoardsFilter, useSetBoardsFilter } from '#core';
import { T } from '../../i18n';
import { ChoicePills } from '../../kit';

const filters = [filterIds.All, filterIds.Mine, filterIds.PublicTemplate] as const;

/** Chooses whose templates are listed. */
export function BoardTemplateFilter() {
  const { id: current } = useBoardsFilter();
  const setFilter = useSetBoardsFilter();
  // Undefined for a filter not offered here. All is then shown at once, while the store follows in
  // the effect, after the render.
  const offered = filters.find((id) => id === current);
  useEffect(() => {
    if (!offered) setFilter(filterIds.All);
  }, [offered, setFilter]);
  return (
    <ChoicePills
      choices={filters}
      labelOf={(id) => T('home-board-template-filter', { id })}
      current={offered ?? filterIds.All}
      onChange={setFilter}
    />
  );
}
