import type { BoardInfo } from '../model/boards/board-info';
import type { OauthPlatform } from '../model/drives/constants';
import type { DirOpenOptions, DirPage, OpenedNetFile } from '../model/drives/drive';
import type { Dir, RFile } from '../model/drives/entries';
import { netDriveCache } from '../model/drives/net-drive-cache';
import type { ProviderType } from '../model/drives/providers';
import type { AppDispatch } from '../store/actions';
import type { NetDriveInterface, NetDriveSetupConfig } from './contract/net-drive-interface';
import { type ConsentingDrive, consentingDrive } from './tasks/consenting-drive';
import { ListAllFilesTask, OpenFilesTask, OpenFileTask } from './tasks/drive-task';
import { ExportToAppTask } from './tasks/export-pdf';
import { driveTaskLooper, NetDriveOAuthTask, NetDriveSetupTask } from './tasks/set-up';

/** The one door to cloud drives: whoever goes through it need not know which drive it is. */
export class NetDriveApi {
  private dispatch: AppDispatch = (action) => action;

  constructor() {
    this.removeAllCachedNetDrive();
  }

  /** Without a store, nobody can be asked for consent. */
  init(dispatch: AppDispatch): void {
    this.dispatch = dispatch;
  }

  /** Always sets the drive up anew. `cancelQueued` gives up on all consents that are still waited for. */
  async netDriveSetup(
    config: NetDriveSetupConfig,
    _force = false,
    cancelQueued = false,
  ): Promise<NetDriveInterface> {
    if (cancelQueued) driveTaskLooper.cancel();
    const drive = await new NetDriveSetupTask(this.dispatch, config).run();
    netDriveCache.set(config.provider, drive);
    return drive;
  }

  /** For boards, whose way to a drive and back nobody waits for. */
  forBoards(drive: NetDriveInterface): ConsentingDrive {
    return consentingDrive(drive, (action) => this.dispatch(action));
  }

  netDriveOAuth(config: NetDriveSetupConfig): Promise<NetDriveInterface> {
    return new NetDriveOAuthTask(this.dispatch, config).run();
  }

  openFile(file: RFile): Promise<OpenedNetFile> {
    return new OpenFileTask(this.dispatch, file).run();
  }

  async openFiles([first, ...others]: readonly RFile[]): Promise<OpenedNetFile[]> {
    return first ? new OpenFilesTask(this.dispatch, [first, ...others]).run() : [];
  }

  /** Yields every entry from the given page on, and no further page; fewer once nobody wants them. */
  openDir(dir: Dir, options?: DirOpenOptions, isWanted?: () => boolean): Promise<DirPage> {
    return new ListAllFilesTask(this.dispatch, dir, options, isWanted).run();
  }

  exportToApp(
    provider: ProviderType,
    fileName: string,
    board: BoardInfo,
    cancelQueued = false,
    platform?: OauthPlatform,
  ): Promise<RFile> {
    if (cancelQueued) driveTaskLooper.cancel();
    return new ExportToAppTask(this.dispatch, { provider, fileName, board, platform }).run();
  }

  removeCachedNetDrive(provider: ProviderType): void {
    netDriveCache.delete(provider);
  }

  removeAllCachedNetDrive(): void {
    netDriveCache.clear();
  }
}

export const netDriveApi = new NetDriveApi();
