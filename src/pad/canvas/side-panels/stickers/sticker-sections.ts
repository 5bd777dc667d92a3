import { format } from 'date-fns/format';
import { groupBy, type PageInfo, type StickerAnnotation } from '#core';
import { T } from '../../../i18n';
import { StickerKinds } from '../../stickers/emoji-source';

export const nameOfPage = ({ name }: PageInfo, place: number): string =>
  name || T('sticker-panel-page-order', { order: place + 1 });

/** Those of one page or of all that the board has. */
export function stickersOn(
  stickers: readonly StickerAnnotation[],
  pages: readonly PageInfo[],
  pageId?: string,
): StickerAnnotation[] {
  const shown = new Set(pageId === undefined ? pages.map((page) => page.pageId) : [pageId]);
  return stickers.filter((sticker) => shown.has(sticker.pageId));
}

export const countKind = (stickers: readonly StickerAnnotation[], kind: string): number =>
  kind === StickerKinds.ALL
    ? stickers.length
    : stickers.filter(({ message }) => message === kind).length;

export interface StickerSection {
  /** The day. */
  title: string;
  data: StickerAnnotation[];
}

/** Those of one kind by days, in the order in which they come. */
export function sectionsOf(stickers: readonly StickerAnnotation[], kind: string): StickerSection[] {
  const shown =
    kind === StickerKinds.ALL ? stickers : stickers.filter(({ message }) => message === kind);
  const days = groupBy(shown, ({ updateAt }) => format(updateAt, 'dd MMM yyyy'));
  return [...days].map(([title, data]) => ({ title, data }));
}
