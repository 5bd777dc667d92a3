import {
  type BoardFilterId,
  CREATE_BOARD_ID,
  isRecentChannel,
  isSearchChannel,
  isTemplatesChannel,
} from '#core';
import { T } from '../../i18n';

export interface BoardSection {
  /** May be empty. */
  readonly title: string;
  readonly boardIds: readonly string[];
}

interface Listing {
  channelId: string;
  boardIds: readonly string[];
  /** Those of the boards that are templates. */
  templateIds: readonly string[];
  /** Only the list of templates is filtered. */
  filter: { id: BoardFilterId; boardIds: readonly string[] };
  /** The user can add templates to the list. */
  canCreateTemplate: boolean;
}

/** How the boards of a channel stand on the page. */
export function sectionsOf(listing: Listing): BoardSection[] {
  const { channelId, boardIds, templateIds } = listing;
  if (isTemplatesChannel(channelId)) return [filteredTemplates(listing)];
  const count = boardIds.length;
  if (isRecentChannel(channelId)) {
    return filled({ title: T('home-board-grid-header-recent', { count }), boardIds });
  }
  if (!isSearchChannel(channelId)) return filled({ title: '', boardIds });
  const templates = new Set(templateIds);
  const others = boardIds.filter((boardId) => !templates.has(boardId));
  return filled(
    {
      title: T('home-board-grid-header-template', { count: templates.size }),
      boardIds: templateIds,
    },
    { title: T('home-board-grid-header-board', { count: others.length }), boardIds: others },
  );
}

const filled = (...sections: BoardSection[]) =>
  sections.filter(({ boardIds }) => boardIds.length > 0);

/** This section stands there also when no template passes the filter. */
function filteredTemplates({ filter, canCreateTemplate }: Listing): BoardSection {
  const { id, boardIds } = filter;
  const kind = id === 'mine' || id === 'public_template' ? id : 'all';
  const hasTile = canCreateTemplate && kind !== 'public_template';
  return {
    title: T('home-board-template-filter-with-count', { id: kind, count: boardIds.length }),
    boardIds: hasTile ? [CREATE_BOARD_ID, ...boardIds] : boardIds,
  };
}
