/*
 * Opens a found picture by downloading it from the address in its entry to a cache path and
 * wrapping that file as a blob. Listing, saving, copying and deleting all share one function that
 * rejects, so callers meet a failed promise and not a missing method.
 */
import type { AnyBlob } from '../../base/files/any-blob';
import { getCachePath } from '../../base/files/cache-paths';
import { RNBuildBlob } from '../../base/files/native-fetch';
import { DriveModes } from '../../model/drives/constants';
import { Dir, type RFile } from '../../model/drives/entries';
import { providerTypes } from '../../model/drives/providers';
import type { NetDriveInterface, NetDriveSetupConfig } from '../contract/net-drive-interface';
import { sendFile } from '../contract/send-file';

/**
 * Rejects with a bare string, so a handler that reads a message from the error finds none.
 */
const refuse = (): Promise<never> => Promise.reject('not implemented');

/** Stands behind the pictures that the search of the web has found: they can be opened, no more. */
export class GoogleSearch implements NetDriveInterface {
  static readonly provider = providerTypes.SEARCH;
  readonly provider = GoogleSearch.provider;
  readonly setupConfig: NetDriveSetupConfig;
  readonly driveMode = DriveModes.MY_DRIVE;
  collections: readonly DriveModes[] = [];

  constructor(config: NetDriveSetupConfig) {
    this.setupConfig = config;
  }

  get token(): Promise<string> {
    return refuse();
  }

  get rootDir(): Dir {
    return new Dir({ api: this, id: 'root', name: '', lastModifiedAt: 0 });
  }

  cloneWithNewConfig(config: NetDriveSetupConfig): GoogleSearch {
    // The constructor starts with no collections, so a clone would lose them without this. Both
    // objects then hold the same array.
    return Object.assign(new GoogleSearch(config), { collections: this.collections });
  }

  async init(): Promise<boolean> {
    return true;
  }

  async openfile({ url, contentType }: RFile): Promise<AnyBlob> {
    const path = getCachePath();
    // The file has to be complete before a blob is made of its path.
    await sendFile(this.provider, { method: 'GET', url }, { path });
    return RNBuildBlob(path, contentType);
  }

  canOpenAsPDF(): boolean {
    return false;
  }

  readonly opendir = refuse;
  readonly openAsPDF = refuse;
  readonly savefile = refuse;
  readonly updatefile = refuse;
  readonly copyfile = refuse;
  readonly deletefile = refuse;
}
