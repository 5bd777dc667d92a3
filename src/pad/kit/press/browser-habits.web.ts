import type { View } from 'react-native';
import { elementOf } from '#common/element-of.web';

/** Browsers scroll with a finger that drags, unless they are told at each of its movements. */
export function scrollUnless(view: View | null, isDragging: () => boolean): () => void {
  const element = elementOf(view);
  const onTouchMove = (event: TouchEvent) => {
    if (isDragging()) event.preventDefault();
  };
  element?.addEventListener('touchmove', onTouchMove, { passive: false });
  return () => element?.removeEventListener('touchmove', onTouchMove);
}

const stop = (event: Event) => {
  event.stopPropagation();
  event.preventDefault();
};

/** Browsers make a click of the end of a drag, on whatever it began on. */
export function ignoreNextClick(): void {
  const forget = () => {
    document.removeEventListener('click', stop, true);
    document.removeEventListener('pointerdown', forget, true);
    document.removeEventListener('keydown', forget, true);
  };
  document.addEventListener('click', stop, { capture: true, once: true });
  document.addEventListener('pointerdown', forget, true);
  document.addEventListener('keydown', forget, true);
}
