/*
 * Offers a FileStore to the script as an asynchronous file system. Paths go to the store as they
 * come, and what it throws reaches the caller as a rejection. Content stays a blob until a method
 * needs text, base64 or a hash.
 */
import { base64Encode } from '@bufbuild/protobuf/wire';
import type { FileSystem } from '#native/device/file-system';
import type { FileStore } from './file-store';

export function fileSystem(files: FileStore): FileSystem {
  return {
    getConstants: () => files,
    exists: async (path) => files.exists(path),
    makeDirectory: (path) => files.makeDirectory(path),
    list: async (path) => files.list(path),
    remove: (path) => files.remove(path),
    size: async (path) => files.read(path).size,
    readText: async (path) => files.read(path).text(),
    // Slices before it reads, so only the wanted part is encoded.
    readBase64: async (path, from, to) =>
      base64Encode(await bytesOf(files.read(path).slice(from, to))),
    writeText: (path, text) => files.write(path, new Blob([text])),
    // The end is excluded: 2 to 4 of "abcdef" is "cd".
    copySlice: async (path, from, to, target) =>
      files.write(target, files.read(path).slice(from, to)),
    async sha1(path) {
      const digest = await crypto.subtle.digest('SHA-1', await files.read(path).arrayBuffer());
      return hex(new Uint8Array(digest));
    },
  };
}

const bytesOf = async (blob: Blob) => new Uint8Array(await blob.arrayBuffer());

/**
 * Without the padding a byte such as 10 would give "a" instead of "0a" and shorten the hash.
 */
const hex = (bytes: Uint8Array) =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
