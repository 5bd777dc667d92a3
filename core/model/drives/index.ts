export type { DirOpenOptions, DirPage, EntryDrive, LFile, OpenedNetFile } from './drive';
export * as NetDrive from './net-drive';
export * from './net-drive-cache';
export * from './providers';
