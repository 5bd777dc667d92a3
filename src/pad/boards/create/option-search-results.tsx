/*
 * Searches static options, public templates and custom templates together and shows the hits in
 * one list, where a tap creates the canvas. The hits are recomputed when the text or the templates
 * change, so templates that load later join a search already under way.
 */
import { useMemo } from 'react';
import { type CreateCanvas, createCanvasUtils } from '#core';
import { NothingFound } from '../nothing-found';
import { useCreateCanvasWithOption } from './create-canvas';
import { OptionList } from './option-list';
import { searchNamesOf } from './option-names';
import { useSearchInItems } from './search-in-items';
import { TemplatesLoading } from './templates-loading';

interface OptionSearchResultsProps {
  searchText: string;
  /** There may be more to find. */
  isLoading: boolean;
  publicTemplateOptions: readonly CreateCanvas.TemplateOption[];
  customTemplateOptions: readonly CreateCanvas.TemplateOption[];
}

const CARD = { width: 184, height: 140 };

/** Everything that canvases can begin with, whichever tab it stands in. */
export function OptionSearchResults(props: OptionSearchResultsProps) {
  const { searchText, isLoading, publicTemplateOptions, customTemplateOptions } = props;
  const create = useCreateCanvasWithOption();
  const search = useSearchInItems();
  const sections = useMemo(() => {
    const items: CreateCanvas.CreateOption[] = [
      ...createCanvasUtils.searchableStaticOptions(),
      ...publicTemplateOptions,
      ...customTemplateOptions,
    ];
    // `searchInItems` compares texts as they stand and the names come in small letters, so the
    // query must be lowered too.
    const found = search(items, searchNamesOf, searchText.toLowerCase());
    // Turns positions back into options, in the order found. The section has no title, so without
    // hits there are no rows and `empty` is shown.
    return [{ id: 'found', options: found.flatMap((position) => items[position] ?? []) }];
  }, [search, searchText, publicTemplateOptions, customTemplateOptions]);
  return (
    <OptionList
      sections={sections}
      onClick={create}
      columns={3}
      card={CARD}
      empty={isLoading ? <TemplatesLoading /> : <NothingFound />}
    />
  );
}
