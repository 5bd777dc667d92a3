import { FileBlob } from '#native/device/file-blob';
import { fileSystem } from '#native/device/file-system';
import { delay } from '../../base/async/delay';
import { getCachePath } from '../../base/files/cache-paths';
import { readBlobAsString } from '../../base/files/read-blob';
import { Log } from '../../base/logging/log';
import { Dir, RFile } from '../../model/drives/entries';
import {
  CONFLICT_FILE,
  FOLDER_TYPE,
  type NetDriveInterface,
} from '../contract/net-drive-interface';
import { type IndexData, readIndex } from './index-data';

const FOLDER = 'PlimBoards';
const INDEX = 'dic';
const BACKUP = 'dic_bak';
const JSON_TYPE = 'application/json';

/** Another device that saves leaves the folder without an index for a moment. */
const LOOKS = 3;
const BETWEEN_LOOKS = 2000;

/** What the folder of boards holds beside the boards; the newest first, as some drives allow twins. */
export interface FoundIndexes {
  indexes: RFile[];
  backups: RFile[];
  /** When the files of boards were written last, by their identifiers on the drive. */
  writtenAt: ReadonlyMap<string, number>;
}

export interface StoredIndex extends FoundIndexes {
  file: RFile;
  data: IndexData;
}

const isNamed = (name: string) => (entry: Dir | RFile) =>
  entry.name.toLowerCase() === name.toLowerCase();

const newestFirst = (a: RFile, b: RFile) => (b.lastModifiedAt ?? 0) - (a.lastModifiedAt ?? 0);

async function listAll(dir: Dir): Promise<(Dir | RFile)[]> {
  const all: (Dir | RFile)[] = [];
  let pageToken: string | undefined;
  do {
    const page = await dir.open({ noNeedThumbnail: true, pageToken });
    all.push(...page.files);
    pageToken = page.pageToken;
  } while (pageToken);
  return all;
}

async function findIndexes(folder: Dir): Promise<FoundIndexes> {
  const files = (await listAll(folder)).filter((entry) => entry instanceof RFile);
  return {
    indexes: files.filter(isNamed(INDEX)).sort(newestFirst),
    backups: files.filter(isNamed(BACKUP)).sort(newestFirst),
    writtenAt: new Map(files.map(({ id, lastModifiedAt = 0 }) => [id, lastModifiedAt])),
  };
}

/** The folder of boards on a drive, with the file that lists them and, while that changes, its backup. */
export class IndexFiles {
  private readonly netDrive: NetDriveInterface;
  private folder?: Promise<Dir>;

  constructor(netDrive: NetDriveInterface) {
    this.netDrive = netDrive;
  }

  /** Made when there is none. */
  get rootDir(): Promise<Dir> {
    this.folder ??= this.findFolder().catch((error) => {
      this.folder = undefined;
      throw error;
    });
    return this.folder;
  }

  /** Nothing only when it is certain that there is no index, nor a backup of one. */
  async read(): Promise<StoredIndex | undefined> {
    const found = await this.find();
    const file = found.indexes[0] ?? (await this.restore(found));
    if (!file) return undefined;
    return { ...found, file, data: await this.readFile(file) };
  }

  async readFile(file: RFile): Promise<IndexData> {
    const blob = await this.netDrive.openfile(file);
    try {
      return readIndex(await readBlobAsString(blob));
    } finally {
      if (blob instanceof FileBlob) await blob.release();
    }
  }

  async write(text: string): Promise<RFile> {
    const path = getCachePath();
    await fileSystem.writeText(path, text);
    const blob = await FileBlob.open(path, JSON_TYPE);
    try {
      const { id } = await this.rootDir;
      const file = { id: '', name: INDEX, contentType: JSON_TYPE, blob };
      return (await this.netDrive.savefile(id, file)) as RFile;
    } finally {
      await blob.release();
    }
  }

  backUp(index: RFile): Promise<void> {
    return this.rename(index, BACKUP);
  }

  /** Gives the index its name back. */
  bringBack(backup: RFile): Promise<void> {
    return this.rename(backup, INDEX);
  }

  private async find(): Promise<FoundIndexes> {
    const folder = await this.rootDir;
    let found = await findIndexes(folder);
    for (let look = 1; look < LOOKS && !found.indexes[0] && found.backups[0]; look += 1) {
      await delay(BETWEEN_LOOKS);
      found = await findIndexes(folder);
    }
    return found;
  }

  /** Somebody was interrupted while saving. */
  private async restore({ backups: [backup] }: FoundIndexes): Promise<RFile | undefined> {
    if (backup) await this.bringBack(backup);
    return backup;
  }

  private async rename({ id }: RFile, name: string): Promise<void> {
    const folder = await this.rootDir;
    const change = { name, contentType: JSON_TYPE };
    try {
      await this.netDrive.updatefile(id, change, folder.id);
    } catch (error) {
      if (error !== CONFLICT_FILE) throw error;
      const { indexes, backups } = await findIndexes(folder);
      for (const other of name === INDEX ? indexes : backups) {
        if (other.id !== id) await this.netDrive.deletefile(other.id);
      }
      await this.netDrive.updatefile(id, change, folder.id);
    }
  }

  private async findFolder(): Promise<Dir> {
    const { rootDir } = this.netDrive;
    const folders = (await listAll(rootDir)).filter((entry) => entry instanceof Dir);
    const named = folders.filter(isNamed(FOLDER));
    const [only, ...twins] = named;
    if (!only) return this.makeFolder(rootDir);
    if (twins.length === 0) return only;
    // A request that was repeated after its answer got lost has made another one.
    const found = await Promise.all(
      named.map(async (folder) => {
        const { indexes, backups } = await findIndexes(folder);
        return { folder, newest: indexes[0] ?? backups[0] };
      }),
    );
    const inUse = found.filter(({ newest }) => newest);
    inUse.sort((a, b) => (b.newest?.lastModifiedAt ?? 0) - (a.newest?.lastModifiedAt ?? 0));
    return inUse[0]?.folder ?? only;
  }

  private async makeFolder(root: Dir): Promise<Dir> {
    const folder = { id: '', name: FOLDER, contentType: FOLDER_TYPE, blob: new Blob([]) };
    try {
      const made = await this.netDrive.savefile(root.id, folder);
      Log.info(`${FOLDER} folder created`);
      return made as Dir;
    } catch (error) {
      Log.error(`${FOLDER} savefile failed. error: `, error);
      throw new Error(`searchOrCreateIdByFileName failed${error}`, { cause: error });
    }
  }
}
