/*
 * Offers the developer tools as a list of buttons, and above them one button for each server. The
 * tools either act at once or push another developer page. A change of server goes through
 * `useSwitchServer`, which drops the sign-in before it sets the new config and resets the router.
 */
import { FlatList, LogBox, StyleSheet, View } from 'react-native';
import { deviceInfo } from '#common/device-info';
import {
  actions,
  betaServerConfig,
  devServerConfig,
  getApi,
  Log,
  makePerformer,
  prodServerConfig,
  type ServerConfig,
  setServerConfig,
} from '#core';
import { buildConfig } from '#native/device/build-config';
import { sandBoxTool } from '#native/sandbox-tool';
import { useAuth } from '../accessors';
import { StorageManager } from '../data/storage-manager';
import { colors, HAIRLINE, NavigatorBar, PhoneText, space, textStyles } from '../kit';
import { page, router } from '../router';
import { DebugButton } from './debug-button';

/**
 * Shared by `page` and `router.pop`, so that the back button closes this very page.
 */
const KEY = 'DebugPage';

/**
 * The keys are shown on the buttons, as in "To: beta"; an entry that is added here gets its button
 * without further work.
 */
const servers = { dev: devServerConfig, beta: betaServerConfig, prod: prodServerConfig };

/** Signs out, and talks to another service for the rest of the run. */
const useSwitchServer = makePerformer(({ dispatch }, config: ServerConfig) => {
  // Writes an empty access token and doesn't wait for the storage. The old token goes first, since
  // it was given by the server that is being left.
  StorageManager.clearDiskCache();
  dispatch(actions.ui.clearLandingInfo());
  dispatch(actions.auth.setAuthIdle());
  // Set before the router is reset, so that the pages which come up next read the new config.
  setServerConfig(config);
  router.reset('modal');
});

function DebugPage() {
  const switchServer = useSwitchServer();
  const auth = useAuth();
  // Titles serve as the keys of the list, so no two rows may have the same one. Each row is spread
  // into a `DebugButton`, hence the names `title` and `click`.
  const rows = [
    { title: '隐藏console打印', click: () => LogBox.ignoreAllLogs() },
    { title: '查看fetch历史', click: () => router.push('FetchHistoryPage') },
    { title: '查看数据和设备信息', click: () => router.push('SelfInfoPage') },
    { title: '打开沙盒查看工具', click: () => sandBoxTool.openSandBoxEntry() },
    {
      title: `切换语言, 当前为${deviceInfo.language}`,
      click: () => Log.debug('Use phone language now.'),
    },
    {
      title: 'make session invalid',
      click() {
        Log.debug('sessionId:');
        getApi().logout();
      },
    },
    { title: '打印信息', click: () => Log.debug(auth) },
    { title: 'js crash', click: () => Log.errorNR(undefined) },
  ];
  // Compared as text: '1' is prod, and whatever else is shown as beta. The value comes from the
  // constants of the build, not from the config that `switchServer` sets.
  const isProd = buildConfig.getConstants().IS_PROD === '1';
  return (
    <View style={styles.page}>
      <NavigatorBar title="调试" leftPressed={() => router.pop(KEY)} />
      <PhoneText style={styles.line}>
        当前：<PhoneText style={styles.environment}>{isProd ? 'prod ' : 'beta '}</PhoneText>
        环境，切换环境需要重新授权
      </PhoneText>
      <View style={styles.servers}>
        {Object.entries(servers).map(([name, config]) => (
          <DebugButton
            key={name}
            title={`To: ${name}`}
            click={() => switchServer(config)}
            style={styles.server}
          />
        ))}
      </View>
      <PhoneText style={styles.socket}>Socket连接状态：TODO</PhoneText>
      <FlatList
        data={rows}
        keyExtractor={({ title }) => title}
        renderItem={({ item }) => (
          <DebugButton {...item} highlightBgColor={colors.quiet} style={styles.row} />
        )}
      />
    </View>
  );
}

/**
 * Three servers share the width: at 390 points each button takes 390 / 3 - 40 = 90, and
 * `space-around` spreads the remaining 120.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  line: { ...textStyles.note, textAlign: 'center', margin: space.m },
  environment: { ...textStyles.title, color: colors.red },
  servers: { flexDirection: 'row', justifyContent: 'space-around', marginBottom: space.m },
  server: { width: PHONE__WIDTH__ / 3 - 40, height: 40 },
  socket: {
    textAlign: 'center',
    paddingVertical: space.m,
    borderTopWidth: HAIRLINE,
    borderBottomWidth: HAIRLINE,
    borderColor: colors.edge,
  },
  row: { height: 40, borderRadius: 0, marginTop: space.xs },
});

export const debugPage = page({ key: KEY, type: 'login&&scene' }, DebugPage);
