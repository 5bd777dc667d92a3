/*
 * Turns the templates from useAllTemplates and the recent choices in the store into the lists of
 * options for the dialog. useCreateOptions starts loading the habits in an effect and derives its
 * lists again when either source changes. useContextTemplates goes the other way and takes the
 * boards back out of the options.
 */
import { useEffect, useMemo } from 'react';
import {
  type BoardInfo,
  CreateCanvas,
  createCanvasUtils,
  makePerformer,
  useShallowEqualSelector,
} from '#core';
import { loadCreateHabits } from './create-options';
import { useAllTemplates } from './use-all-templates';

/**
 * A board without a name sorts as an empty one, ahead of those with names.
 */
const byName = (a: BoardInfo, b: BoardInfo) => (a.boardName ?? '').localeCompare(b.boardName ?? '');
/**
 * Latest edit first; a missing time counts as 0, so 200, none, 300 becomes 300, 200, none.
 */
const byAge = (a: BoardInfo, b: BoardInfo) => (b.lastEditAt ?? 0) - (a.lastEditAt ?? 0);

const toOptions = (templates: BoardInfo[]) =>
  templates.map((template) => new CreateCanvas.TemplateOption(template));

/** The templates among the options. */
export const useContextTemplates = (options: readonly CreateCanvas.CreateOption[]): BoardInfo[] =>
  useMemo(
    () =>
      options.flatMap((option) =>
        option instanceof CreateCanvas.TemplateOption ? [option.template] : [],
      ),
    [options],
  );

const useLoadCreateHabits = makePerformer(loadCreateHabits);

/** What the dialog offers that the service knows of, asked for anew each time that it opens. */
export function useCreateOptions() {
  const loadHabits = useLoadCreateHabits();
  const listed = useAllTemplates();
  const recentList = useShallowEqualSelector(({ ui }) => ui.recentCreateOptionList);

  useEffect(loadHabits, [loadHabits]);

  // The sorts work on the new arrays that filter makes, so the listed state keeps its order.
  return useMemo(() => {
    const templates = listed ?? [];
    const byId = new Map(templates.map((template) => [template.boardId, template]));
    const isPublic = ({ isPublicTemplate }: BoardInfo) => isPublicTemplate === true;
    return {
      isLoading: listed === undefined,
      publicTemplateOptions: toOptions(templates.filter(isPublic).sort(byName)),
      customTemplateOptions: toOptions(
        templates.filter((template) => !isPublic(template)).sort(byAge),
      ),
      // Without the templates, those among the recent choices would seem to be gone.
      recentOptions:
        templates.length > 0 ? createCanvasUtils.recentListDataToOptions(recentList, byId) : [],
    };
  }, [listed, recentList]);
}
