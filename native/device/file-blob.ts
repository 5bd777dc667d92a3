import { fileSystem, temporaryPath } from './file-system';

/**
 * A blob whose bytes stay in a file, so that large files never pass through the memory of the
 * script. It is no `Blob` of the platform: callers tell the two apart with `instanceof`.
 */
export class FileBlob {
  readonly path: string;
  readonly type: string;
  readonly size: number;

  private constructor(path: string, type: string, size: number) {
    this.path = path;
    this.type = type;
    this.size = size;
  }

  static async open(path: string, type = 'application/octet-stream'): Promise<FileBlob> {
    return new FileBlob(path, type, await fileSystem.size(path));
  }

  text(): Promise<string> {
    return fileSystem.readText(this.path);
  }

  base64(from = 0, to = this.size): Promise<string> {
    return fileSystem.readBase64(this.path, from, to);
  }

  /** The bytes from `from` up to `to`, in a temporary file that lives until `release`. */
  async slice(from: number, to: number, type = this.type): Promise<FileBlob> {
    const path = temporaryPath();
    await fileSystem.copySlice(this.path, from, to, path);
    return FileBlob.open(path, type);
  }

  /** Deletes the file. */
  release(): Promise<void> {
    return fileSystem.remove(this.path);
  }
}
