import { useEffect, useEffectEvent, useRef } from 'react';
import { useAnimatedValue } from 'react-native';
import { springTo } from '../../kit';

/** Beyond the right edge of the dialog. */
const OUTSIDE = 760;

/** Lets a panel slide over a dialog from the right, and out again. */
export function useSlide(isAnimated: boolean) {
  const translateX = useAnimatedValue(isAnimated ? OUTSIDE : 0);
  const onGone = useRef<() => void>(undefined);

  const slideIn = useEffectEvent(() => {
    if (isAnimated) springTo(translateX, 0, { stiffness: 576, isClamped: true });
  });
  // Also a panel whose dialog closes on its way out has gone.
  const end = useEffectEvent(() => {
    onGone.current?.();
    onGone.current = undefined;
  });
  useEffect(() => {
    slideIn();
    return () => end();
  }, []);

  return {
    style: { transform: [{ translateX }] },
    slideOut(callback: () => void): void {
      if (onGone.current) return;
      onGone.current = callback;
      springTo(translateX, OUTSIDE, { stiffness: 256, damping: 16, isClamped: true }, () => {
        onGone.current = undefined;
        callback();
      });
    },
  };
}
