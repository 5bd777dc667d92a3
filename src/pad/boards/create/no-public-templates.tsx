import { type BoardSource, isKeptBy } from '#core';
import { T } from '../../i18n';
import { EmptyNote } from '../../kit';

/** In place of a list of templates with the public ones, for boards of this place. */
export function NoPublicTemplates({ source }: { source: BoardSource }) {
  const id = isKeptBy(source, 'publicTemplates') ? 'NoTemplates' : 'TemplatesInCloud';
  return <EmptyNote title={T('modal-import', { id })} />;
}
