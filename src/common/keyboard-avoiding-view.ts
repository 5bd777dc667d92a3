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
  /** With it, the container only moves for a keyboard that writes into this input. */
  keyboardInputRef?: RefObject<{ isFocused(): boolean } | null>;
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
  const shift = useRef(0);
  const keyboard = useRef<ShownKeyboard>(undefined);

  const moveTo = useCallback(
    (toValue: number, duration: number) => {
      shift.current = toValue;
      Animated.timing(translateY, { toValue, duration, useNativeDriver: true }).start();
    },
    [translateY],
  );

  const avoid = useCallback(
    async ({ endCoordinates, duration }: ShownKeyboard) => {
      if (keyboardInputRef?.current && !keyboardInputRef.current.isFocused()) return;
      const [content, window] = await Promise.all([
        topAndBottom(keyboardAvoidRef ?? container),
        topAndBottom(keyboardWindowRef),
      ]);
      const bottom = content.bottom - window.top - shift.current;
      moveTo(Math.min(0, endCoordinates.screenY - GAP - bottom), duration);
    },
    [keyboardAvoidRef, keyboardInputRef, keyboardWindowRef, moveTo],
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
        moveTo(0, duration);
      }),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [keyboardAvoid, avoid, moveTo]);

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
