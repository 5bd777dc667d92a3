import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, StyleSheet, useAnimatedValue, type ViewStyle } from 'react-native';
import { ModalScope, springIn, springOut } from '#common/kit';
import { useOnChange } from '../use-on-change';
import { Backdrop } from './backdrop';
import { type ModalBinding, showModal } from './modal-stack';
import { type AnimationType, MovingContent } from './moving-content';

export interface FastModalProps {
  visible: unknown;
  children?: ReactNode;
  animationType?: AnimationType;
  backgroundStyle?: StyleProp<ViewStyle>;
  withBackgroundClose?: boolean;
  /** Asks the owner to hide the modal. A modal without it can only be left by what it holds. */
  onRequestClose?: () => void;
  /** Any change of it asks to close, also while the modal is hidden. */
  effectFlag?: unknown;
}

const frequencies = { fade: { opening: 30, closing: 15 }, slide: { opening: 24, closing: 12 } };

/** A modal that is drawn on the modal stack for as long as its owner wants it to be visible. */
export function FastModal({
  visible,
  children,
  animationType = 'none',
  backgroundStyle,
  withBackgroundClose = true,
  onRequestClose,
  effectFlag,
}: FastModalProps) {
  const isVisible = Boolean(visible);
  const progress = useAnimatedValue(0);
  const binding = useRef<ModalBinding>(undefined);
  const shown = useRef<ReactNode>(undefined);

  const draw = (isLeaving = false) => (
    <ModalScope onEscape={onRequestClose} isLeaving={isLeaving}>
      <Backdrop
        opacity={animationType === 'none' ? 1 : progress}
        style={backgroundStyle}
        onPress={withBackgroundClose ? onRequestClose : undefined}
      />
      <MovingContent animationType={animationType} progress={progress} style={styles.content}>
        {shown.current}
      </MovingContent>
    </ModalScope>
  );
  useEffect(() => {
    if (!isVisible) return;
    shown.current = children;
    const onBind = (given: ModalBinding) => {
      binding.current = given;
    };
    showModal({ key: binding.current?.key, element: draw(), onBind });
  });

  const open = useEffectEvent(() => {
    if (animationType === 'none') progress.setValue(1);
    else springIn(progress, frequencies[animationType].opening);
  });
  const close = useEffectEvent(() => {
    const remove = () => binding.current?.hide();
    if (animationType !== 'none') {
      binding.current?.redraw(draw(true));
      springOut(progress, frequencies[animationType].closing, remove);
      return;
    }
    progress.setValue(0);
    remove();
  });
  useEffect(() => {
    if (!isVisible) return;
    open();
    return () => close();
  }, [isVisible]);

  useOnChange(effectFlag, onRequestClose);
  return null;
}

const styles = StyleSheet.create({
  content: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
