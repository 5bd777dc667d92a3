/*
 * Builds the list of labelled actions for the debug panel, which draws a button for each. Most act
 * at once on storage, the store or native tools; reading the device and announcing a new
 * environment are handed in by the caller.
 */
import { LogBox } from 'react-native';
import {
  actions,
  betaServerConfig,
  devServerConfig,
  getApi,
  getServerConfig,
  Log,
  prodServerConfig,
  type ServerConfig,
  setServerConfig,
  useAppDispatch,
} from '#core';
import { authTool } from '#native/auth-tool';
import { sandBoxTool } from '#native/sandbox-tool';
import { getUserAgent, useAuthState } from '../../accessors';
import { StorageManager } from '../../data/settings';

interface DebugAction {
  readonly label: string;
  readonly act: () => void;
}

/**
 * Goes from prod to dev to beta and back to prod. Configurations are compared by identity, so a
 * copy of one counts as unknown and leads to prod.
 */
const next = (config: ServerConfig): ServerConfig => {
  if (config === prodServerConfig) return devServerConfig;
  return config === devServerConfig ? betaServerConfig : prodServerConfig;
};

const note = (error: unknown) => Log.debug('Debug menu:', error);

/** From top to bottom. The people who test the application read Chinese. */
export function useDebugActions({
  readDevice,
  onEnvironment,
}: {
  readDevice: () => void;
  onEnvironment: (config: ServerConfig) => void;
}): readonly DebugAction[] {
  const dispatch = useAppDispatch();
  const user = useAuthState();
  // Cached data and the sign-in state are cleared before the configuration changes, and the caller
  // hears of it last, when the new one is already in use.
  const switchEnvironment = () => {
    StorageManager.clearDiskCache();
    dispatch(actions.ui.clearLandingInfo());
    dispatch(actions.auth.setAuthIdle());
    const config = next(getServerConfig());
    setServerConfig(config, { userAgent: getUserAgent() });
    onEnvironment(config);
  };
  const forgetDevice = () => {
    StorageManager.saveDeviceToken('').catch(note);
    StorageManager.saveDeviceId('').catch(note);
    StorageManager.saveDeviceTokenAutoLogin(false);
  };
  // The panel uses the labels as React keys, so no two may be equal.
  return [
    { label: '隐藏console打印', act: () => LogBox.ignoreAllLogs() },
    { label: '查看fetch历史(auto)', act: () => {} },
    { label: '刷新数据和设备信息', act: readDevice },
    { label: '打开沙盒查看工具', act: () => sandBoxTool.openSandBoxEntry() },
    { label: '切换环境', act: switchEnvironment },
    { label: '让Device Token失效', act: forgetDevice },
    { label: '删除Cookie', act: () => authTool.deleteCookies() },
    { label: '打印信息', act: () => Log.debug(user) },
    { label: '让session失效', act: () => getApi().logout().catch(note) },
  ];
}
