import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useIsHomeVisible } from '#core';
import { TipTypes } from './tip-types';
import type { ReadFlags } from './use-read-flags';

const { CANVAS, BROWSER, CANVAS_ADDITIONAL, BROWSER_ADDITIONAL } = TipTypes;

interface OptionPromptState {
  readonly modalVisible: boolean;
  onRequestModalClose(): void;
}

/**
 * Asks those once who have been through a tour before it asked them. Whoever goes from the home to a
 * canvas, or back, without an answer has given one.
 */
export function useOptionPrompts({ isLoaded, isRead, markRead }: ReadFlags) {
  const isHomeVisible = useIsHomeVisible();
  const [open, setOpen] = useState<TipTypes>();
  const isFirst = useRef(true);

  const arrive = useEffectEvent(() => {
    const [tour, prompt] = isHomeVisible
      ? [BROWSER, BROWSER_ADDITIONAL]
      : [CANVAS, CANVAS_ADDITIONAL];
    const isDue = isRead(tour) && !isRead(prompt);
    setOpen(isDue ? prompt : undefined);
    const answered = isFirst.current
      ? [prompt].filter(() => !isDue)
      : [CANVAS_ADDITIONAL, BROWSER_ADDITIONAL];
    isFirst.current = false;
    const news = answered.filter((each) => !isRead(each));
    if (news.length > 0) markRead(news);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each way between home and canvas
  useEffect(() => {
    if (isLoaded) arrive();
  }, [isLoaded, isHomeVisible]);

  const stateOf = (prompt: TipTypes): OptionPromptState => ({
    modalVisible: open === prompt,
    onRequestModalClose() {
      if (open !== prompt) return;
      setOpen(undefined);
      if (!isRead(prompt)) markRead([prompt]);
    },
  });
  return { pensStyle: stateOf(CANVAS_ADDITIONAL), browserDisplay: stateOf(BROWSER_ADDITIONAL) };
}
