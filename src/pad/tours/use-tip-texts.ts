import { useShallowEqualSelector } from '#core';
import { T } from '../i18n';
import type { TourType } from './tip-types';

export type TipTexts = ReturnType<typeof useTipTexts>;

/** What the card of a step says. */
export function useTipTexts(type: TourType, index: number) {
  const userName = useShallowEqualSelector(({ auth }) => auth.result?.user.displayName ?? '');
  const text = (id: Parameters<typeof T<'tip-canvas'>>[1]['id']) =>
    T(type, { index, id, userName });
  return {
    titleEmoji: text('title-emoji'),
    title: text('title'),
    info: text('info'),
    negative: text('negative'),
    positive: text('positive'),
    positiveEmoji: text('positive-emoji'),
    /** In place of all other buttons. */
    singlePositive: text('single-positive'),
  };
}
