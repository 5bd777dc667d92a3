/*
 * Composes a confirmation from the dialog parts: a header, a paragraph with optional views after
 * it, and a footer. `onRequestClose` serves the close button, the negative button and, after its
 * action, the positive one. The dialog doesn't hide itself; whoever renders it must do so in that
 * callback.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { ThemedText } from '../text/themed-text';
import { textStyles } from '../theme';
import { Body } from './body';
import { Container } from './container';
import { Footer, type FooterProps } from './footer';
import { Header, type HeaderProps } from './header';

/**
 * `negativeCallback` is not picked, because the negative button does nothing but ask to close.
 */
export interface DoubleConfirmProps
  extends HeaderProps,
    Pick<
      FooterProps,
      'positiveText' | 'positiveCallback' | 'negativeText' | 'isDestructive' | 'positiveDisable'
    > {
  info?: string;
  /** A text that goes on in the paragraph of `info`. */
  infoNode?: ReactNode;
  /** Views after the paragraph. */
  children?: ReactNode;
  keyboardAvoid?: boolean;
}

/** Asks before something is done; either button closes the dialog. */
export function DoubleConfirm({
  title,
  withClose,
  onRequestClose,
  info,
  infoNode,
  children,
  keyboardAvoid,
  positiveCallback,
  ...footer
}: DoubleConfirmProps) {
  return (
    <Container keyboardAvoid={keyboardAvoid} contentContainerStyle={styles.box}>
      <Header title={title} withClose={withClose} onRequestClose={onRequestClose} />
      <Body>
        {(info || infoNode) && (
          <ThemedText value={info} style={styles.info}>
            {infoNode}
          </ThemedText>
        )}
        {children}
      </Body>
      <Footer
        {...footer}
        negativeCallback={onRequestClose}
        positiveCallback={() => {
          // The action runs before the close request, unlike in `InputModal`. Its result isn't
          // awaited, and if it throws, the dialog is not asked to close.
          positiveCallback?.();
          onRequestClose?.();
        }}
      />
    </Container>
  );
}

const styles = StyleSheet.create({
  box: { width: 516 },
  info: textStyles.body,
});
