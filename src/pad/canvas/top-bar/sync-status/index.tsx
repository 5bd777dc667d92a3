/** How far what the user draws has reached its destination. */
export function SyncStatusIndicator(): null {
  return null;
}
