import { type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import {
  Animated,
  Keyboard,
  PanResponder,
  Platform,
  useAnimatedValue,
  useWindowDimensions,
  type View,
} from 'react-native';
import { actions, annotationType, makePerformer } from '#core';
import { canvasModule } from '#native/canvas/module';
import { activeThreadOf, isAnnotationUnattached, PhoneEventNames } from '../../../accessors';
import { closeUnasked, slideTime, useBusEvent } from '../../../kit';
import { router } from '../../../router';

const SLIDE = 200;
/** Let go below this height, the sheet closes; below the second one it returns to half the screen. */
const LOWEST = 100;
const LOW = 250;
const MOST = 0.8;

/** Drops the thread; the canvas page then lets the sheet slide away. */
export const useCloseThread = makePerformer(() => canvasModule.cleanActiveAnnotation());

const useFinish = makePerformer(({ dispatch, getState }) => {
  canvasModule.cleanActiveAnnotation();
  // The canvas knows nothing of a thread without a page, and so can't report that it was left.
  if (isAnnotationUnattached(getState(), activeThreadOf(getState()))) {
    dispatch(actions.annotation.clearActive(annotationType.CommentThread));
  }
  router.close('CommentThreadPage');
  dispatch(actions.comment.setCurrentThreadId(''));
  dispatch(actions.comment.setUnattachedComment(null));
});

/** The height of the sheet, which a finger on its handle changes. */
export function useSheet() {
  const screen = useWindowDimensions().height;
  const most = MOST * screen - useKeyboardHeight();
  const height = useAnimatedValue(0);
  const isClosing = useRef(false);
  const sheet = useRef<View>(null);
  const finish = useFinish();

  const slideTo = useCallback(
    (toValue: number, onThere?: () => void) =>
      Animated.timing(height, {
        toValue,
        duration: slideTime(SLIDE),
        useNativeDriver: false,
      }).start(({ finished }) => finished && onThere?.()),
    [height],
  );
  const close = useCallback(() => {
    // Dropping the thread at the end asks for this once more.
    if (isClosing.current) return;
    isClosing.current = true;
    slideTo(0, finish);
  }, [slideTo, finish]);
  const open = useCallback(() => {
    if (!isClosing.current) slideTo(screen / 2);
  }, [screen, slideTo]);
  useEffect(open, [open]);
  useBusEvent(PhoneEventNames.HIDE_COMMENT_THREAD_PAGE, close);

  const handle = useHandle({ height, most, isClosing, close, open });
  return {
    sheet,
    height,
    most,
    handle,
    /** Others have taken away what it shows. */
    closeUnasked: useCallback(() => {
      if (!isClosing.current) closeUnasked(sheet.current, close);
    }, [close]),
  };
}

interface Drag {
  height: Animated.Value;
  most: number;
  /** A finger no longer holds the sheet then: it would stay for good, half closed. */
  isClosing: RefObject<boolean>;
  open: () => void;
  close: () => void;
}

function useHandle(drag: Drag) {
  const latest = useRef(drag);
  useEffect(() => {
    latest.current = drag;
  });
  const [handle] = useState(() => {
    let from = 0;
    let current = 0;
    const settle = () => {
      const { open, close, isClosing } = latest.current;
      if (isClosing.current) return;
      if (current < LOWEST) close();
      else if (current > LOWEST && current < LOW) open();
    };
    return PanResponder.create({
      onStartShouldSetPanResponder: () => !latest.current.isClosing.current,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant() {
        latest.current.height.stopAnimation((value) => {
          from = value;
          current = value;
        });
      },
      onPanResponderMove(_, { dy }) {
        const { height, most, isClosing } = latest.current;
        if (isClosing.current) return;
        current = Math.min(from - dy, most);
        height.setValue(Math.max(current, 0));
      },
      onPanResponderRelease: settle,
      onPanResponderTerminate: settle,
    });
  });
  return handle;
}

const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener(SHOWN, ({ endCoordinates }) => setHeight(endCoordinates.height)),
      Keyboard.addListener(HIDDEN, () => setHeight(0)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return height;
}
