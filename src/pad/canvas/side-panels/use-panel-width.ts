import { useContext, useEffect, useRef, useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { animationConfigs, DimensionContext } from '../../kit';

/** Lets a panel open, grow over the whole screen and close. */
export function usePanelWidth(isOpen: boolean) {
  const { windowWidth } = useContext(DimensionContext);
  const [isFull, setIsFull] = useState(false);
  /** Closed, and the movement has ended. */
  const [isAllHidden, setIsAllHidden] = useState(true);
  const [size, setSize] = useState<'none' | 'side' | 'full'>('none');
  const wasOpen = useRef(false);

  useEffect(() => {
    if (!isOpen && !wasOpen.current) return;
    let isLast = true;
    const onEnd = () => {
      if (isOpen || !isLast) return;
      setIsAllHidden(true);
      setIsFull(false);
    };
    // The animation is for what comes after this drawing.
    const timer = setTimeout(() => {
      wasOpen.current = isOpen;
      LayoutAnimation.configureNext(animationConfigs.slowSpring, onEnd);
      setIsAllHidden(false);
      if (isOpen) setSize(isFull ? 'full' : 'side');
      else setSize('none');
    });
    return () => {
      isLast = false;
      clearTimeout(timer);
    };
  }, [isOpen, isFull]);

  return {
    isFull,
    setIsFull,
    isAllHidden,
    outerWidth: { none: 0, side: __SIDE_WIDTH__, full: '100%' as const }[size],
    innerWidth: isFull ? windowWidth : __SIDE_WIDTH__,
  };
}
