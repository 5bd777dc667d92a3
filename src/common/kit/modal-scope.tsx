import { type ReactNode, use, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { BackKey } from './back-key';
import { useOpenModal } from './open-modals';

export interface ModalScopeProps {
  children: ReactNode;
  /** Whatever the system has for leaving a modal without using its buttons. */
  onEscape?: () => void;
  /** Whether what lies below is out of reach. */
  isModal?: boolean;
  /** Whether it is only still there to be seen going: a second tap would do its work twice. */
  isLeaving?: boolean;
}

/** Keeps the keyboard and assistive technology in a modal while it is open. */
export function ModalScope({
  children,
  onEscape,
  isModal = true,
  isLeaving = false,
}: ModalScopeProps) {
  useOpenModal(isModal && !isLeaving);
  const onBack = useEffectEvent(() => {
    onEscape?.();
    return true;
  });
  const listenToBack = use(BackKey);
  useEffect(() => {
    const subscription = listenToBack(() => onBack());
    return () => subscription.remove();
  }, [listenToBack]);
  return (
    <View
      accessibilityViewIsModal={isModal}
      onAccessibilityEscape={onEscape}
      style={[StyleSheet.absoluteFill, { pointerEvents: isLeaving ? 'none' : 'box-none' }]}
    >
      {children}
    </View>
  );
}
