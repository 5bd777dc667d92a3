/*
 * Moves the panel of boards aside and back, and chooses a channel while it is aside. `open` and
 * `close` set `isShown` at once and animate `left` afterwards. Choosing a channel schedules a
 * close, which a further touch among the channels cancels and which unmounting clears.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, useAnimatedValue } from 'react-native';
import { type ChannelInfo, useSetActiveChannelId } from '#core';
import { closeUnasked, SCREEN, slideTime, useNativeDriver } from '../kit';
import { SIDEBAR_WIDTH } from './sidebar/width';

const SLIDE = 200;
const FADE = 300;
/** Milliseconds for which a chosen channel is seen to be chosen. */
const PAUSE = 1000;

/** The panel of boards, which uncovers the channels, and the veil over it meanwhile. */
export function useSidebar() {
  const setActiveChannelId = useSetActiveChannelId();
  const [isShown, setIsShown] = useState(false);
  const left = useAnimatedValue(0);
  const hideBtnOpacity = useAnimatedValue(0);
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(closing.current), []);

  const slideTo = (toValue: number) =>
    Animated.timing(left, { toValue, duration: slideTime(SLIDE), useNativeDriver });
  const open = () => {
    setIsShown(true);
    hideBtnOpacity.setValue(0);
    const fade = Animated.timing(hideBtnOpacity, { toValue: 1, duration: FADE, useNativeDriver });
    // The veil fades in only after a completed slide. If `close` interrupts it, `finished` is
    // false and the veil stays transparent.
    slideTo(SIDEBAR_WIDTH).start(({ finished }) => finished && fade.start());
  };
  const close = () => {
    setIsShown(false);
    slideTo(0).start();
  };

  /** Whoever goes on among the channels isn't done with them. */
  const stay = () => {
    clearTimeout(closing.current);
    closing.current = undefined;
    // The touch is only watched in the capture phase; false lets it go on to the row beneath.
    return false;
  };

  return {
    isShown,
    watchingTouches: { onStartShouldSetResponderCapture: stay },
    left,
    hideBtnOpacity,
    open,
    close,
    clickChannel({ channelId }: Pick<ChannelInfo, 'channelId'>) {
      if (!isShown) return;
      setActiveChannelId(channelId);
      clearTimeout(closing.current);
      closing.current = setTimeout(() => {
        // Must be reset once the timer has fired, because `clickChannelBtn` ignores presses while
        // a close is scheduled.
        closing.current = undefined;
        closeUnasked({ ...SCREEN, width: SIDEBAR_WIDTH }, close);
      }, PAUSE);
    },
    clickChannelBtn() {
      if (closing.current !== undefined) return;
      if (isShown) close();
      else open();
    },
  };
}
