import type { BoardInfo } from '../boards/board-info';
import { type CreateOptionData, FixedOption, InfiniteOption, TemplateOption } from './options';
import { blankType, fixedType } from './tables';

/** What the service remembers of the options that a user took. */
export interface RecentCreateOptionList {
  options?: (CreateOptionData & { used_at?: string | number })[] | null;
}

/**
 * Puts the list in order, the latest first, and makes options of it. Kinds and sizes that this
 * client does not know are left out, and so are templates that are gone.
 */
export function recentListDataToOptions(
  list: RecentCreateOptionList | null | undefined,
  templates: ReadonlyMap<string, BoardInfo>,
): (InfiniteOption | FixedOption | TemplateOption)[] {
  return [...(list?.options ?? [])]
    .sort((first, second) => usedAt(second) - usedAt(first))
    .flatMap((data) => toOption(data, templates) ?? []);
}

function usedAt({ used_at = 0 }: { used_at?: string | number }): number {
  return new Date(used_at).getTime() || 0;
}

function toOption(data: CreateOptionData, templates: ReadonlyMap<string, BoardInfo>) {
  if (data.option === 'template') {
    const template = templates.get(data.template_id ?? '');
    return template && new TemplateOption(template);
  }
  if (data.option !== 'blank') return undefined;
  const blank = Object.values(blankType).find((type) => type === data.restricted_type);
  if (blank !== 'fixed') return blank && new InfiniteOption(blank);
  const fixed = Object.values(fixedType).find((type) => type === data.fixed_type);
  return fixed && new FixedOption(fixed);
}
