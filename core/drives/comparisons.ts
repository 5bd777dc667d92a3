/*
 * Tells whether an existing drive matches a wanted setup, and builds the comparison by which
 * folders and files are sorted.
 */
import { stringComparison } from '../base/ordering';
import type { Dir, RFile } from '../model/drives/entries';
import type { NetDriveInterface, NetDriveSetupConfig } from './contract/net-drive-interface';

type SetUp = Pick<NetDriveInterface, 'setupConfig'>;

/** Whether a drive was set up just so. */
export function isNetDriveEqual({ setupConfig }: SetUp, config: NetDriveSetupConfig): boolean {
  const { provider, driveMode, keyword, mimeTypeFilter } = setupConfig;
  return (
    provider === config.provider &&
    driveMode === config.driveMode &&
    keyword === config.keyword &&
    hasSameTypes(mimeTypeFilter, config.mimeTypeFilter)
  );
}

/**
 * Mode, keyword and types may differ here, unlike in `isNetDriveEqual`.
 */
export const isNetDriveReuseable = ({ setupConfig }: SetUp, config: NetDriveSetupConfig): boolean =>
  setupConfig.provider === config.provider;

function hasSameTypes(types?: readonly string[], others?: readonly string[]): boolean {
  // Two absent lists are the same; an absent one and an empty one are not.
  if (!types || !others) return types === others;
  // Order doesn't matter: ['a', 'b'] matches ['b', 'a'].
  return types.length === others.length && others.every((type) => types.includes(type));
}

export type NetFileField = 'name' | 'lastModifiedAt' | 'sharedAt';

/** Numbers before words, each among themselves in their own order; reversed, all of it the other way. */
export function buildNetFileCompare(field: NetFileField, isReverse = false) {
  // Applied to the whole result, so words come before numbers when reversed.
  const sign = isReverse ? -1 : 1;
  return (a: Dir | RFile, b: Dir | RFile): number =>
    sign * compare(String(a[field] || ''), String(b[field] || ''));
}

function compare(a: string, b: string): number {
  // Text that reads as a number is compared by value: '9' comes before '10', and both before
  // 'a.txt'. An absent field arrives as '' and counts as 0, so it stands among the numbers.
  const [numberA, numberB] = [Number(a), Number(b)];
  const [isWordA, isWordB] = [Number.isNaN(numberA), Number.isNaN(numberB)];
  // One number and one word: the number goes first. Past this line both are of the same kind.
  if (isWordA !== isWordB) return isWordA ? 1 : -1;
  return isWordA
    ? stringComparison(a.toLowerCase(), b.toLowerCase())
    : stringComparison(numberA, numberB);
}
