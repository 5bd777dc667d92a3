/*
 * Opens modals from plain function calls and animates them in and out. A box is handed to the
 * modal stack, which gives back the binding that later removes it. Inside the box one progress
 * value drives both the backdrop and the content. Escape, a press on the backdrop and the content
 * itself all close it through the same `hide`, and the box stays mounted until the closing
 * animation is over.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, useAnimatedValue, type ViewStyle } from 'react-native';
import { ModalScope, springIn, springOut } from '#common/kit';
import { size } from '../layout/sizes';
import { uiColors } from '../theme';
import { Backdrop } from './backdrop';
import { type ModalBinding, showModal } from './modal-stack';
import { type AnimationType, MovingContent } from './moving-content';

export interface FastModalConfig {
  animationType?: AnimationType;
  containerStyle?: StyleProp<ViewStyle>;
  backgroundStyle?: StyleProp<ViewStyle>;
  disableCloseByOutClick?: boolean;
  /** Without it there is no backdrop, and the views below stay within reach. */
  allowBackgroundInteractive?: boolean;
  onVisibleListener?: (isVisible: boolean) => void;
}

export interface FastModalHandle {
  /** Answers whether it started to close the box, which it does only once. */
  hide(): boolean;
}

export type FastModalContent = (box: FastModalHandle) => ReactNode;

/** Shows a modal that nobody owns: its content closes it. */
export function showFastModal(content: FastModalContent, config: FastModalConfig = {}): void {
  // Filled in by `onBind`. `onClosed` looks it up only when called, so the element can be created
  // before the binding exists.
  let binding: ModalBinding | undefined;
  showModal({
    element: <FastModalBox {...config} content={content} onClosed={() => binding?.hide()} />,
    onBind(given) {
      binding = given;
    },
  });
}

/**
 * Shows a dialog that nobody owns, such as a `DoubleConfirm`: it slides in over the whole window,
 * where it places itself.
 */
export const showDialog = (
  content: FastModalContent,
  config?: Pick<FastModalConfig, 'disableCloseByOutClick' | 'onVisibleListener'>,
): void =>
  showFastModal(content, { ...config, animationType: 'slide', containerStyle: wholeWindow });

/**
 * There is no entry for `none`: opening and closing both branch off before they look up a
 * frequency.
 */
const frequencies = { fade: { opening: 36, closing: 24 }, slide: { opening: 24, closing: 12 } };

interface FastModalBoxProps extends FastModalConfig {
  content: FastModalContent;
  onClosed: () => void;
}

function FastModalBox({
  content,
  onClosed,
  animationType = 'none',
  containerStyle,
  backgroundStyle,
  disableCloseByOutClick = false,
  allowBackgroundInteractive = true,
  onVisibleListener,
}: FastModalBoxProps) {
  const progress = useAnimatedValue(0);
  // A ref, because it changes at once: a second `hide` before the next render already finds it
  // false and answers `false`. The state beside it exists to render the leaving.
  const isOpen = useRef(true);
  const [isLeaving, setIsLeaving] = useState(false);

  // Reads the current props without making them dependencies of the effect, so a later render with
  // other props doesn't start the opening again.
  const open = useEffectEvent(() => {
    onVisibleListener?.(true);
    if (animationType === 'none') progress.setValue(1);
    else springIn(progress, frequencies[animationType].opening);
  });
  useEffect(() => open(), []);

  const hide = () => {
    if (!isOpen.current) return false;
    isOpen.current = false;
    setIsLeaving(true);
    const close = () => {
      // The binding is released before the listener hears `false`, so the listener runs when
      // removal has already been asked for.
      onClosed();
      onVisibleListener?.(false);
    };
    // Without an animation everything is done before `hide` returns; otherwise `close` waits for
    // the spring to end.
    if (animationType === 'none') close();
    else springOut(progress, frequencies[animationType].closing, close);
    return true;
  };

  return (
    <ModalScope onEscape={hide} isModal={allowBackgroundInteractive} isLeaving={isLeaving}>
      {allowBackgroundInteractive && (
        <Backdrop
          opacity={progress}
          style={backgroundStyle}
          onPress={disableCloseByOutClick ? undefined : hide}
        />
      )}
      <MovingContent
        animationType={animationType}
        progress={progress}
        style={[styles.box, containerStyle]}
      >
        {content({ hide })}
      </MovingContent>
    </ModalScope>
  );
}

/**
 * Comes after `styles.box` in the style array and so overrides it: `top` goes from `size(200)` to
 * 0, and the rounded white box becomes a clear layer over the whole window.
 */
const wholeWindow: ViewStyle = {
  ...StyleSheet.absoluteFill,
  alignSelf: 'stretch',
  borderRadius: 0,
  backgroundColor: 'transparent',
  // What is beside the dialog is the backdrop's.
  pointerEvents: 'box-none',
};

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: size(200),
    alignSelf: 'center',
    borderRadius: size(8),
    backgroundColor: uiColors.white,
  },
});
