import { type RefObject, useEffect, useLayoutEffect, useState } from 'react';
import { type Content, offsetOf } from './content';
import type { Flow, Frame } from './flow';

/** Parts of the list's height in which it is looked at what is near. */
const PARTS = 2;

/** Scrolls to what the application aims at, and tells which frames are in sight or soon will be. */
export function useScroll(
  list: RefObject<HTMLElement | null>,
  { frame, aim, ...content }: Content,
  flow: Flow,
): (frame: Frame) => boolean {
  const part = frame.height / PARTS;
  const [parts, setParts] = useState(0);
  useEffect(() => {
    const element = list.current;
    const follow = () => element && setParts(Math.floor(element.scrollTop / part) || 0);
    element?.addEventListener('scroll', follow, { passive: true });
    return () => element?.removeEventListener('scroll', follow);
  }, [list, part]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each aim is followed once.
  useLayoutEffect(() => {
    const [, target] = (aim && flow.sections[aim.section]?.items[aim.item]) ?? [];
    if (!aim || !target) return;
    const top = offsetOf({ frame, ...content }, target);
    list.current?.scrollTo({ top, behavior: aim.animated ? 'smooth' : 'instant' });
  }, [aim]);

  const [above, below] = [(parts - 1) * part, (parts + PARTS + 2) * part];
  return ({ top, height }) => top < below && top + height > above;
}
