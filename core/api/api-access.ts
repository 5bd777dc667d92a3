import type { ServerConfig } from '../base/server/server-config';
import type { BoardSource } from '../model/boards/sources';
import { ApiDispatcher, type ServiceClient } from './dispatch/api-dispatcher';
import { PlimApi } from './plim-api';
import type { ApiOptions, ApiState } from './request/request-frame';
import type { LocalOrDriveApi } from './sources/board-source';

export type ApiMode = 'normal' | 'offline';

interface ApiChoice {
  source?: BoardSource;
  apiOptions?: ApiOptions;
}

/** How one signed-in client reaches its board data: in the service, on the device and on drives. */
export class ApiAccess {
  readonly dispatcher: ApiDispatcher;
  private serviceClient: PlimApi;
  private mode: ApiMode = 'normal';
  private dataCenter?: ApiDispatcher;

  constructor(serviceClient: PlimApi) {
    this.serviceClient = serviceClient;
    this.dispatcher = new ApiDispatcher(serviceClient);
  }

  /**
   * The door to all board data. Without a source, each operation finds the one that holds the folder
   * or board; with one, it goes straight there. Options are for one call, and for the service only.
   */
  getApi(): ApiDispatcher;
  getApi(choice: 'plim' | { source?: 'plim'; apiOptions: ApiOptions }): ServiceClient;
  getApi(source: Exclude<BoardSource, 'plim'>): LocalOrDriveApi;
  getApi(source: BoardSource): ServiceClient | LocalOrDriveApi;
  getApi(choice: BoardSource | ApiChoice = {}): ApiDispatcher | ServiceClient | LocalOrDriveApi {
    const { dispatcher } = this;
    dispatcher.plimApi = this.serviceClient;
    const { source, apiOptions }: ApiChoice =
      typeof choice === 'string' ? { source: choice } : choice;
    const api = source ? dispatcher.getApi(source) : (this.dataCenter ?? dispatcher);
    return apiOptions && 'withOptions' in api ? api.withOptions(apiOptions) : api;
  }

  /** Starts anew with another environment: nothing that the old client knew of the session stays. */
  setServerConfig(config: ServerConfig, state: ApiState = {}, options: ApiOptions = {}): void {
    this.serviceClient = new PlimApi(config, state, options);
  }

  /** Nothing that was asked of the service for the user who leaves is answered any more. */
  endSignIn(): void {
    this.serviceClient.endSignIn();
  }

  duringSignIn<Answer>(work: () => Promise<Answer>): Promise<Answer> {
    return this.serviceClient.duringSignIn(work);
  }

  /** See `PlimApi.askAhead`. */
  askAhead(...question: Parameters<PlimApi['askAhead']>): void {
    this.serviceClient.askAhead(...question);
  }

  setApiOptions(options: ApiOptions): void {
    this.serviceClient = this.serviceClient.withOptions(options);
  }

  setApiMode(mode: ApiMode): void {
    this.mode = mode;
    this.dispatcher.isOfflineMode = mode === 'offline';
  }

  getApiMode(): ApiMode {
    return this.mode;
  }

  /** Puts another object in the dispatcher's place. */
  setDataCenter(center?: ApiDispatcher): void {
    this.dataCenter = center;
  }

  /** Where the folder in view is kept. */
  setFolderSource(source: BoardSource): void {
    this.dispatcher.folderSource = source;
  }

  /** Where the open board is kept. */
  setBoardSource(source: BoardSource, boardId: string): void {
    this.dispatcher.boardSource = source;
    this.dispatcher.activeBoardId = boardId;
  }
}
