import { type ActionFailure, errorOf, findFullDrive, isDriveSource } from '#core';
import { T } from '../../i18n';

/** Nothing can be changed on a full drive before its user makes room, whatever it was that failed. */
export function fullDriveText(error: unknown): string | undefined {
  const source = findFullDrive(error);
  return source && isDriveSource(source) ? T('toast-drive-full', { source }) : undefined;
}

/** What users read of a change that a drive may have had no room for. */
export const orFullDrive =
  (failed: string) =>
  (failure: ActionFailure): string =>
    fullDriveText(errorOf(failure)) ?? failed;
