import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { ModalScope, PressArea } from '#common/kit';
import { T } from '../i18n';

interface CoverProps extends Pick<ViewProps, 'role' | 'aria-label' | 'style'> {
  /** What lies above, such as a menu. It has the keyboard. */
  children: ReactNode;
  onClose: () => void;
}

/** Covers the page beneath something that a touch beside it closes, or the Escape key. */
export const Cover = ({ children, onClose, ...rest }: CoverProps) => (
  <ModalScope onEscape={onClose}>
    <View {...rest} style={[StyleSheet.absoluteFill, rest.style]}>
      <PressArea
        role="button"
        aria-label={T('Navigation', { id: 'Close' })}
        onPress={onClose}
        style={StyleSheet.absoluteFill}
      />
      {children}
    </View>
  </ModalScope>
);
