import { eventSource } from '../lookup';

export interface ShortcutEvents {
  /** A key of the hardware keyboard, pressed outside text entry. */
  shortcutEvent: { readonly character: string };
}

export const shortcutEvents = eventSource<ShortcutEvents>('ShortcutEmitter');
