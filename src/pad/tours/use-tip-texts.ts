import { useShallowEqualSelector } from '#core';
import { T } from '../i18n';
import { type TourType, tours } from './tip-types';

export type TipTexts = ReturnType<typeof useTipTexts>;

/** What the card of a step says. Whichever comes last ends the tour. */
export function useTipTexts(type: TourType, index: number, isLast: boolean) {
  const userName = useShallowEqualSelector(({ auth }) => auth.result?.user.displayName ?? '');
  const text = (id: Parameters<typeof T<'tip-canvas'>>[1]['id'], at = index) =>
    T(type, { index: at, id, userName });
  return {
    titleEmoji: text('title-emoji'),
    title: text('title'),
    info: text('info'),
    negative: text('negative'),
    positive: text('positive'),
    positiveEmoji: text('positive-emoji'),
    /** In place of all other buttons. */
    singlePositive: text('single-positive', isLast ? tours[type].maxStep : index),
  };
}
