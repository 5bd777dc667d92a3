import { nativeModule } from '../lookup';

/** The toolkit's own native module, which every host has. */
export interface Clipboard {
  getString(): Promise<string>;
  setString(text: string): void;
}

export const clipboard = nativeModule('Clipboard');
