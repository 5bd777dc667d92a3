/*
 * Puts an adapter for the device's files behind the interface of a drive. Browsing starts at
 * rootDir, whose made-up id sends opendir to the adapter's roots; any other id asks for the
 * children of that folder. Opening goes to the adapter as well, while whatever would change or
 * convert files rejects with its own reason.
 */
import type { AnyBlob } from '../../base/files/any-blob';
import { DriveModes, defaultMimeTypeFilter } from '../../model/drives/constants';
import type { DirPage } from '../../model/drives/drive';
import { Dir, type RFile } from '../../model/drives/entries';
import { providerTypes } from '../../model/drives/providers';
import {
  FOLDER_TYPE,
  type LocalDriveAdapter,
  type NetDriveInterface,
  type NetDriveSetupConfig,
} from '../contract/net-drive-interface';

const ROOT = 'local_root';

/**
 * Returns a function, so the promise is rejected when somebody calls it and not already while the
 * drive is built.
 */
const refuse = (reason: string) => (): Promise<never> => Promise.reject(reason);

/** Files of the device, browsed like a drive through whatever adapter knows them. */
export class LocalDrive implements NetDriveInterface {
  static readonly provider = providerTypes.LOCAL;
  readonly provider = LocalDrive.provider;
  readonly setupConfig: NetDriveSetupConfig;
  readonly mimeTypeFilter: readonly string[];
  readonly driveMode = DriveModes.MY_DRIVE;
  readonly keyword = '';
  readonly adapter: LocalDriveAdapter;
  collections: readonly DriveModes[] = [];

  constructor(adapter: LocalDriveAdapter, config: NetDriveSetupConfig) {
    this.adapter = adapter;
    this.setupConfig = config;
    // Folders have to pass the filter too, or nobody could browse below a root: ['image/png']
    // becomes ['image/png', FOLDER_TYPE]. The list in the config stays as it is.
    this.mimeTypeFilter = [...(config.mimeTypeFilter ?? defaultMimeTypeFilter), FOLDER_TYPE];
  }

  get token(): Promise<string> {
    return Promise.resolve('');
  }

  get rootDir(): Dir {
    return new Dir({ api: this, id: ROOT, name: '', lastModifiedAt: 0 });
  }

  cloneWithNewConfig(config: NetDriveSetupConfig): LocalDrive {
    const clone = new LocalDrive(this.adapter, config);
    // Collections are no part of the config, so a clone has to be given them separately.
    return Object.assign(clone, { collections: this.collections });
  }

  async init(): Promise<boolean> {
    return true;
  }

  async opendir({ id }: Dir): Promise<DirPage> {
    // The adapter never sees the id ROOT. There is no page token in the answer, so a folder comes
    // as one page.
    const files = await (id === ROOT
      ? this.adapter.queryRoots(this)
      : this.adapter.queryChildren(this, id, this.mimeTypeFilter));
    return { files };
  }

  openfile(file: RFile): Promise<AnyBlob> {
    return this.adapter.openFile(file);
  }

  canOpenAsPDF(): boolean {
    return false;
  }

  readonly openAsPDF = refuse('open as PDF not implemented');
  readonly savefile = refuse('save file not implemented');
  readonly updatefile = refuse('update file not implemented');
  readonly copyfile = refuse('copy file not implemented');
  readonly deletefile = refuse(' delete file not implemented');
}
