import { VersionStatues } from '#core';

function partsOf(version: string): [major: number, ...lesser: number[]] {
  const [major, ...lesser] = version.split('.', 3).map((part) => Number.parseInt(part, 10) || 0);
  return [major ?? 0, ...lesser];
}

/** Compares versions such as "2.13.4". Where one has no more parts, neither is the newer. */
export function isVersionGreater(version: string, other: string): boolean {
  const parts = partsOf(version);
  const others = partsOf(other);
  const first = parts.findIndex((part, index) => part !== others[index]);
  const [part, otherPart] = [parts[first], others[first]];
  return part !== undefined && otherPart !== undefined && part > otherPart;
}

const REMINDER_PAUSE = 7 * 24 * 3_600_000;

export interface KnownVersions {
  readonly own: string;
  /** In the application store; empty when nobody could say. */
  readonly store: string;
  /** What the store had when it was last asked. */
  readonly lastSeen: string;
  /** Milliseconds since the user was last told. */
  readonly sinceReminder: number;
}

/** What the user is told; nothing without a version to compare with. */
export function statusOf(versions: KnownVersions): VersionStatues | undefined {
  const { own, store, lastSeen, sinceReminder } = versions;
  if (!store) return undefined;
  if (partsOf(store)[0] > partsOf(own)[0]) return VersionStatues.NOTSUPPORT;
  const isToldLately = store === lastSeen && sinceReminder < REMINDER_PAUSE;
  return isVersionGreater(store, own) && !isToldLately
    ? VersionStatues.DEPRECATED
    : VersionStatues.UPTODATE;
}
