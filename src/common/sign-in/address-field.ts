/** For a field that takes somebody's e-mail address: keyboards would otherwise improve it. */
export const addressField = {
  maxLength: 64,
  keyboardType: 'email-address',
  returnKeyType: 'go',
  autoCapitalize: 'none',
  autoComplete: 'email',
  autoCorrect: false,
} as const;
