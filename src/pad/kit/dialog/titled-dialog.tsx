import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { FastModal, type FastModalProps } from '../modal/fast-modal';
import { Container } from './container';
import { Header } from './header';

interface TitledDialogProps
  extends Required<Pick<FastModalProps, 'visible' | 'effectFlag' | 'onRequestClose'>> {
  title: string;
  /** Drawn for as long as the dialog is there. */
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A dialog with a title and a way out, to which its owner adds what it is for. */
export const TitledDialog = ({ title, children, style, ...modal }: TitledDialogProps) => (
  <FastModal animationType="slide" {...modal}>
    <Container contentContainerStyle={style}>
      <Header title={title} onRequestClose={modal.onRequestClose} />
      {children}
    </Container>
  </FastModal>
);
