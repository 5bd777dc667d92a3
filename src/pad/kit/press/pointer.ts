/*
 * Holds three independent hooks for pop-ups and pointers: one compares touches with a measured
 * frame, one closes a pop-up after a while, and one tracks hovering and pressing.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import type { GestureResponderEvent, LayoutChangeEvent, LayoutRectangle } from 'react-native';
import type { DropdownHandle } from '../menu';

/** Tells touches beside a view from those on it. */
export function useDropdownHelper() {
  const frame = useRef<LayoutRectangle>(undefined);
  return {
    onViewLayout({ nativeEvent }: LayoutChangeEvent): void {
      frame.current = nativeEvent.layout;
    },
    onStartShouldSetResponder({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): boolean {
      // Until the view has been laid out, each touch counts as beside it.
      if (!frame.current) return true;
      const { x, y, width, height } = frame.current;
      // The edges belong to the view: with x 100 and width 50, 150 is on it and 151 beside it.
      return pageX < x || pageX > x + width || pageY < y || pageY > y + height;
    },
  };
}

const HELP_TIME = 5000;

/** For a pop-up that leaves by itself. */
export function useHelpInfoHelper() {
  const dropdownRef: RefObject<DropdownHandle | null> = useRef(null);
  const dropdownTimerRef = useRef<ReturnType<typeof setTimeout>>(undefined);
  return {
    dropdownRef,
    dropdownTimerRef,
    onShow(): void {
      // Showing again after 3 seconds starts the full time anew, so the pop-up closes at 8 seconds
      // and not at 5.
      clearTimeout(dropdownTimerRef.current);
      dropdownTimerRef.current = setTimeout(() => dropdownRef.current?.onRequestClose(), HELP_TIME);
    },
  };
}

export type PointerStatus = 'normal' | 'hover' | 'down';

/** Follows the pointer over a view; one that is held down stays so. */
export function useStatusHelper(given: PointerStatus) {
  const [status, setStatus] = useState(given);
  useEffect(() => setStatus(given), [given]);
  // Letting go leads to normal even if the pointer is still over the view; hover returns when it
  // next enters.
  const follow = (next: PointerStatus) => () => setStatus(given === 'down' ? 'down' : next);
  const handlers = {
    onPointerEnter: follow('hover'),
    onPointerLeave: follow('normal'),
    onPointerDown: follow('down'),
    onPointerUp: follow('normal'),
  };
  return { handlers, status };
}
