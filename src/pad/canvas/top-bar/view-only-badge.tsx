/** Tells that the open board can only be looked at. */
export function ViewOnlyBadge(): null {
  return null;
}
