import type { BoardSource } from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';

const TIME_TO_READ = 6000;

/** Says where a canvas is that was moved. */
export function tellPlace(source: BoardSource): void {
  const place = T('data-source-name', { id: source });
  showToast({ text: T('toast-localized', { place }), countDown: TIME_TO_READ, key: 'localized' });
}
