import type { FileBlob } from '#native/device/file-blob';

/** Bytes held in memory, or in a file of the device. */
export type AnyBlob = Blob | FileBlob;
