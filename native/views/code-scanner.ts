import { nativeView } from './native-view';

export interface CodeScannerProps {
  /** Comes again and again while a code is in sight. */
  onCodeRead(event: { readonly text: string }): void;
}

/** The camera's picture; it asks for the permission itself. */
export const CodeScannerView = nativeView<CodeScannerProps, object>('CodeScannerView', {});
