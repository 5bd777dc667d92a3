import {
  type ComponentProps,
  createElement,
  type Ref,
  type RefObject,
  useCallback,
  useEffect,
  useImperativeHandle,
  useRef,
} from 'react';
import {
  Animated,
  Keyboard,
  type KeyboardEvent,
  Platform,
  useAnimatedValue,
  type View,
} from 'react-native';
import { useOnlyNewest } from './kit/use-only-newest';

interface Measurable {
  measureInWindow(onMeasured: (x: number, y: number, width: number, height: number) => void): void;
}

type MeasurableRef = RefObject<Measurable | null>;

export interface KeyboardAvoidingHandle {
  /** Moves again, after the content has changed under a keyboard that is up already. */
  avoidKeyboard(): void;
}

export interface KeyboardAvoidingViewProps
  extends Omit<ComponentProps<typeof Animated.View>, 'ref'> {
  ref?: Ref<KeyboardAvoidingHandle>;
  keyboardAvoid?: boolean;
  /** What must stay above the keyboard; the container itself when there is none. */
  keyboardAvoidRef?: MeasurableRef;
  /** With it, the container only moves for a keyboard that writes into this input, and never takes that out of sight. */
  keyboardInputRef?: RefObject<(Measurable & { isFocused(): boolean }) | null>;
  /** What fills the window. It may itself be moving, as dialogs do while they open. */
  keyboardWindowRef?: MeasurableRef;
}

type ShownKeyboard = Pick<KeyboardEvent, 'endCoordinates' | 'duration'>;

/** Only iOS tells of the keyboard before it moves. */
const [SHOWN, HIDDEN] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const);

/** Room between the content and the keyboard. */
const GAP = 16;

const topAndBottom = (ref: MeasurableRef | undefined) =>
  new Promise<{ top: number; bottom: number }>((resolve) => {
    if (!ref?.current) return resolve({ top: 0, bottom: 0 });
    ref.current.measureInWindow((_x, top, _width, height) =>
      resolve({ top, bottom: top + height }),
    );
  });

/** Moves up, as far as it must, to keep part of its content in sight while the keyboard is up. */
export function KeyboardAvoidingView({
  ref,
  keyboardAvoid = true,
  keyboardAvoidRef,
  keyboardInputRef,
  keyboardWindowRef,
  style,
  ...rest
}: KeyboardAvoidingViewProps) {
  const container = useRef<View>(null);
  const translateY = useAnimatedValue(0);
  const noteMove = useOnlyNewest();
  const keyboard = useRef<ShownKeyboard>(undefined);

  const moveTo = useCallback(
    (toValue: number, duration: number) => {
      Animated.timing(translateY, { toValue, duration, useNativeDriver: true }).start();
    },
    [translateY],
  );

  const avoid = useCallback(
    async ({ endCoordinates, duration }: ShownKeyboard) => {
      if (keyboardInputRef?.current && !keyboardInputRef.current.isFocused()) return;
      const isNewest = noteMove();
      // Some keyboards tell of themselves several times. It is measured at rest, wherever it has got to.
      const shift = await new Promise<number>((resolve) => translateY.stopAnimation(resolve));
      const [content, window, input] = await Promise.all([
        topAndBottom(keyboardAvoidRef ?? container),
        topAndBottom(keyboardWindowRef),
        topAndBottom(keyboardInputRef),
      ]);
      if (!isNewest()) return;
      const lift = endCoordinates.screenY - GAP - (content.bottom - window.top - shift);
      const most = keyboardInputRef?.current ? GAP - (input.top - window.top - shift) : lift;
      moveTo(Math.min(0, Math.max(lift, most)), duration);
    },
    [keyboardAvoidRef, keyboardInputRef, keyboardWindowRef, moveTo, noteMove, translateY],
  );

  useEffect(() => {
    if (!keyboardAvoid) return;
    const subscriptions = [
      Keyboard.addListener(SHOWN, (event) => {
        keyboard.current = event;
        avoid(event);
      }),
      Keyboard.addListener(HIDDEN, ({ duration }) => {
        keyboard.current = undefined;
        noteMove();
        moveTo(0, duration);
      }),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [keyboardAvoid, avoid, moveTo, noteMove]);

  useImperativeHandle(ref, () => ({
    avoidKeyboard() {
      if (keyboard.current) avoid(keyboard.current);
    },
  }));

  return createElement(Animated.View, {
    ...rest,
    ref: container,
    style: [style, { transform: [{ translateY }] }],
  });
}
