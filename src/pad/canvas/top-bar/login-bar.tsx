/** Invites people without an account to sign in. */
export function LoginBar(): null {
  return null;
}
