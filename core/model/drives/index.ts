/*
 * Exposes entries, errors and constants as NetDrive, the rest directly.
 */
import * as NetDrive from './net-drive';

export type { DirOpenOptions, DirPage, EntryDrive, LFile, OpenedNetFile } from './drive';
export * from './net-drive-cache';
export * from './providers';

export { NetDrive };
