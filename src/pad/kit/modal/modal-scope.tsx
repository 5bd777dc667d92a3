import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { BackHandler, StyleSheet, View } from 'react-native';

export interface ModalScopeProps {
  children: ReactNode;
  /** Whatever the system has for leaving a modal without using its buttons. */
  onEscape?: () => void;
  /** Whether what lies below is out of reach. */
  isModal?: boolean;
}

/** Keeps the keyboard and assistive technology in a modal while it is open. */
export function ModalScope({ children, onEscape, isModal = true }: ModalScopeProps) {
  const onBack = useEffectEvent(() => {
    onEscape?.();
    return true;
  });
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => onBack());
    return () => subscription.remove();
  }, []);
  return (
    <View
      accessibilityViewIsModal={isModal}
      onAccessibilityEscape={onEscape}
      style={[StyleSheet.absoluteFill, styles.scope]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ scope: { pointerEvents: 'box-none' } });
