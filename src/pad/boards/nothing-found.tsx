import { T } from '../i18n';
import { EmptyNote } from '../kit';

/** In place of the results of a search. */
export const NothingFound = () => (
  <EmptyNote
    title={T('create-canvas-search-empty-label')}
    info={T('create-canvas-search-empty-detail')}
  />
);
