import type { Clipboard } from '#native/device/clipboard';
import type { Device } from '../device';
import { note } from '../log';

export function clipboard({ platform }: Device): Clipboard {
  return {
    async getString() {
      try {
        return await navigator.clipboard.readText();
      } catch (error) {
        // A tablet that may not read its clipboard finds it empty.
        if (platform.isPad) return '';
        throw error;
      }
    },
    setString(text) {
      navigator.clipboard.writeText(text).catch(note('clipboard'));
    },
  };
}
