import { Log } from '../../base/logging/log';
import type { RFile } from '../../model/drives/entries';
import type { NetDriveInterface } from '../contract/net-drive-interface';
import type { IndexFiles, StoredIndex } from './index-files';

/** Puts a new index in the place of the old one, which waits as a backup until all is well. */
export class IndexReplacement {
  private readonly files: IndexFiles;
  private readonly netDrive: NetDriveInterface;
  private readonly old: StoredIndex;
  private written?: RFile;

  constructor(files: IndexFiles, netDrive: NetDriveInterface, old: StoredIndex) {
    this.files = files;
    this.netDrive = netDrive;
    this.old = old;
  }

  async write(text: string): Promise<void> {
    await this.files.backUp(this.old.file);
    this.written = await this.files.write(text);
  }

  /** Says whether the old index stands again. */
  async undo(): Promise<boolean> {
    const { written, old } = this;
    try {
      // Another device had taken the backup for a lost index, and its file was written over.
      if (written?.id === old.file.id) return false;
      // Both are to have the same name: the new one must be gone before.
      if (written) await this.netDrive.deletefile(written.id);
      await this.files.bringBack(old.file);
      return true;
    } catch (error) {
      Log.error('The old index cannot be brought back: ', error);
      return false;
    }
  }

  /** Leftovers do no harm, so that the new index counts as saved even if they stay. */
  async finish(): Promise<void> {
    const { indexes, backups, file } = this.old;
    const leftovers = new Set([file, ...indexes, ...backups].map(({ id }) => id));
    for (const id of leftovers) {
      if (id === this.written?.id) continue;
      await this.netDrive
        .deletefile(id)
        .catch((error) => Log.info('An old index is left over: ', error));
    }
  }
}
