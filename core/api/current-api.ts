import { configServer, prodServerConfig, type ServerConfig } from '../base/server/server-config';
import type { BoardSource } from '../model/boards/sources';
import { ApiDispatcher, type ServiceClient } from './dispatch/api-dispatcher';
import { PlimApi } from './plim-api';
import type { ApiOptions, ApiState } from './request/request-frame';
import type { LocalOrDriveApi } from './sources/board-source';

export type ApiMode = 'normal' | 'offline';

export const initialApiImpl = new PlimApi(prodServerConfig, {}, {});
export const apiDispatcher = new ApiDispatcher(initialApiImpl);

let currentApi = initialApiImpl;
let apiMode: ApiMode = 'normal';
let dataCenter: ApiDispatcher | undefined;

interface ApiChoice {
  source?: BoardSource;
  apiOptions?: ApiOptions;
}

/**
 * The door to all board data. Without a source, each operation finds the one that holds the folder
 * or board; with one, it goes straight there. Options are for one call, and for the service only.
 */
export function getApi(): ApiDispatcher;
export function getApi(choice: 'plim' | { source?: 'plim'; apiOptions: ApiOptions }): ServiceClient;
export function getApi(source: Exclude<BoardSource, 'plim'>): LocalOrDriveApi;
export function getApi(source: BoardSource): ServiceClient | LocalOrDriveApi;
export function getApi(
  choice: BoardSource | ApiChoice = {},
): ApiDispatcher | ServiceClient | LocalOrDriveApi {
  apiDispatcher.plimApi = currentApi;
  const { source, apiOptions }: ApiChoice =
    typeof choice === 'string' ? { source: choice } : choice;
  const api = source ? apiDispatcher.getApi(source) : (dataCenter ?? apiDispatcher);
  return apiOptions && 'withOptions' in api ? api.withOptions(apiOptions) : api;
}

/** Starts anew with another environment: nothing that the old client knew of the session stays. */
export function setServerConfig(
  config: ServerConfig,
  state: ApiState = {},
  options: ApiOptions = {},
): void {
  configServer(config);
  currentApi = new PlimApi(config, state, options);
}

export function setApiOptions(options: ApiOptions): void {
  currentApi = currentApi.withOptions(options);
}

export function setApiMode(mode: ApiMode): void {
  apiMode = mode;
  apiDispatcher.isOfflineMode = mode === 'offline';
}

export function getApiMode(): ApiMode {
  return apiMode;
}

export function setIsDataCenterOn(isOn: boolean): void {
  apiDispatcher.isDataCenterOn = isOn;
}

export function isDataCenterOn(): boolean {
  return apiDispatcher.isDataCenterOn;
}

/** Puts another object in the dispatcher's place. */
export function setDataCenter(center?: ApiDispatcher): void {
  dataCenter = center;
}

/** Where the folder in view is kept. */
export function setFolderSource(source: BoardSource): void {
  apiDispatcher.folderSource = source;
}

/** Where the open board is kept. */
export function setBoardSource(source: BoardSource, boardId: string): void {
  apiDispatcher.boardSource = source;
  apiDispatcher.activeBoardId = boardId;
}

export function addLocalOrDriveApi(source: BoardSource, api: LocalOrDriveApi): void {
  apiDispatcher.addLocalOrDriveApi(source, api);
}

export function removeLocalOrDriveApi(source: BoardSource): void {
  apiDispatcher.removeLocalOrDriveApi(source);
}

export function resetLocalOrDriveApi(): void {
  apiDispatcher.resetLocalOrDriveApi();
}

export function getLocalOrDriveApi(source: BoardSource): LocalOrDriveApi {
  return apiDispatcher.getLocalOrDriveApi(source);
}
