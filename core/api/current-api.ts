/*
 * Creates the one `ApiAccess` of the running client and offers its methods, and those of its
 * dispatcher, as plain functions. Binding fixes their receiver, so they can be imported and passed
 * on without losing `this`. They share the state of these two objects: a source or mode set
 * through one function holds for calls made through the others.
 */
import { configServer, prodServerConfig, type ServerConfig } from '../base/server/server-config';
import { ApiAccess } from './api-access';
import { PlimApi } from './plim-api';
import type { ApiOptions, ApiState } from './request/request-frame';

export const initialApiImpl = new PlimApi(prodServerConfig, {}, {});

/** That of the client that runs here. What needs another one is given an `ApiAccess` of its own. */
export const apiAccess = new ApiAccess(initialApiImpl);
/**
 * Read once, when the module loads. The functions bound to it below stay with this very object, so
 * `apiAccess` has to keep the same dispatcher when its client changes.
 */
export const apiDispatcher = apiAccess.dispatcher;

export const getApi = apiAccess.getApi.bind(apiAccess);
export const endSignIn = apiAccess.endSignIn.bind(apiAccess);
export const duringSignIn = apiAccess.duringSignIn.bind(apiAccess);
export const askAhead = apiAccess.askAhead.bind(apiAccess);
export const setApiOptions = apiAccess.setApiOptions.bind(apiAccess);
export const setApiMode = apiAccess.setApiMode.bind(apiAccess);
export const getApiMode = apiAccess.getApiMode.bind(apiAccess);
export const setDataCenter = apiAccess.setDataCenter.bind(apiAccess);
export const setFolderSource = apiAccess.setFolderSource.bind(apiAccess);
export const setBoardSource = apiAccess.setBoardSource.bind(apiAccess);

export const fromHere = apiDispatcher.fromHere.bind(apiDispatcher);
export const addLocalOrDriveApi = apiDispatcher.addLocalOrDriveApi.bind(apiDispatcher);
export const removeLocalOrDriveApi = apiDispatcher.removeLocalOrDriveApi.bind(apiDispatcher);
export const resetLocalOrDriveApi = apiDispatcher.resetLocalOrDriveApi.bind(apiDispatcher);
export const getLocalOrDriveApi = apiDispatcher.getLocalOrDriveApi.bind(apiDispatcher);

/** The whole application changes to the other environment, addresses of pages and files included. */
export function setServerConfig(
  config: ServerConfig,
  state?: ApiState,
  options?: ApiOptions,
): void {
  // Comes first, so that whatever reads the shared configuration while the client changes over
  // finds the new one.
  configServer(config);
  apiAccess.setServerConfig(config, state, options);
}

/**
 * The dispatcher reads this flag anew at each call, so switching needs no new client.
 */
export function setIsDataCenterOn(isOn: boolean): void {
  apiDispatcher.isDataCenterOn = isOn;
}

export function isDataCenterOn(): boolean {
  return apiDispatcher.isDataCenterOn;
}
