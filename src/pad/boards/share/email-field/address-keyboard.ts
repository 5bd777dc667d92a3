import type { TextInput } from 'react-native';

/** The keyboard that has "@" and a space, for several addresses in one field. */
export const addressKeyboard = { keyboardType: 'email-address' } as const;

/** Nothing more is needed here. */
export function askForAddresses(_field: TextInput | null): void {}
