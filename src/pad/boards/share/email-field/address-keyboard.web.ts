import type { TextInput } from 'react-native';
import { elementOf } from '#common/element-of.web';

/** The toolkit would make it a field for one address, of which browsers hide the space at its end. */
export const addressKeyboard = {};

export function askForAddresses(field: TextInput | null): void {
  elementOf(field)?.setAttribute('inputmode', 'email');
}
