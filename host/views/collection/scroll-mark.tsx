import { type RefObject, useEffect, useRef } from 'react';
import type { Insets } from '#native/views/collection';

const SHORTEST = 36;
/** Milliseconds for which it stays after the last movement. */
const STAY = 900;

/** Shows how far a list is scrolled while it moves. */
export function ScrollMark({ of, inset }: { of: RefObject<HTMLElement | null>; inset: Insets }) {
  const mark = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const list = of.current;
    const { style, dataset } = mark.current ?? {};
    if (!list || !style || !dataset) return;
    let resting: ReturnType<typeof setTimeout>;
    const follow = () => {
      const { scrollTop, scrollHeight, clientHeight } = list;
      const track = clientHeight - (inset.top ?? 0) - (inset.bottom ?? 0) - 4;
      const length = Math.max((track * clientHeight) / scrollHeight, SHORTEST);
      const way = (track - length) * (scrollTop / (scrollHeight - clientHeight));
      style.height = `${length}px`;
      style.transform = `translateY(${way}px)`;
      dataset.moves = `${scrollHeight > clientHeight}`;
      clearTimeout(resting);
      resting = setTimeout(() => {
        dataset.moves = 'false';
      }, STAY);
    };
    list.addEventListener('scroll', follow, { passive: true });
    return () => {
      clearTimeout(resting);
      // Nothing else would take it away, as the list may not be scrolled again.
      dataset.moves = 'false';
      list.removeEventListener('scroll', follow);
    };
  }, [of, inset]);
  return (
    <div
      ref={mark}
      className="scroll-mark"
      style={{ top: (inset.top ?? 0) + 2, right: (inset.right ?? 0) + 2 }}
    />
  );
}
