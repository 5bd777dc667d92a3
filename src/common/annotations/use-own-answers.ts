import { useEffect, useEffectEvent, useRef } from 'react';
import type { ThreadAnnotation } from '#core';

/** Milliseconds after which a new answer has been laid out. */
const LAYOUT = 200;

/** Tells of each answer that the user adds to an open thread, once it stands there. */
export function useOwnAnswers(
  { comments }: Pick<ThreadAnnotation, 'comments'>,
  userId: string,
  onAnswer: () => void,
): void {
  const highestCount = useRef(comments.length);
  const tell = useEffectEvent(onAnswer);
  const isOwn = comments.at(-1)?.creator.userId === userId;
  const count = comments.length;
  useEffect(() => {
    const isMore = count > highestCount.current;
    highestCount.current = Math.max(count, highestCount.current);
    if (!isMore || !isOwn) return;
    const timer = setTimeout(() => tell(), LAYOUT);
    return () => clearTimeout(timer);
  }, [count, isOwn]);
}
