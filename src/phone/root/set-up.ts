import { enGB } from 'date-fns/locale/en-GB';
import { zhCN } from 'date-fns/locale/zh-CN';
import { setDefaultOptions } from 'date-fns/setDefaultOptions';
import { keepDrafts } from '#common/annotations/drafts';
import { deviceInfo } from '#common/device-info';
import { getServerConfig } from '#common/start/server-config';
import {
  type AppStore,
  Apps,
  appManager,
  asyncStateManager,
  setApiOptions,
  setIsDataCenterOn,
  setServerConfig,
  updateHandler,
} from '#core';
import { orientationModule } from '#native/orientation';
import { StorageManager } from '../data/storage-manager';

/** Milliseconds after which somebody on the way gives up waiting. */
const REQUEST_TIMEOUT = 5000;

/** Makes what the whole process shares the phone's, once its interface is shown. */
export function setUpProcess(store: AppStore): void {
  void keepDrafts(store, StorageManager);
  setServerConfig(getServerConfig());
  asyncStateManager.init({ dispatch: store.dispatch });
  orientationModule.lockToPortrait();
  setDefaultOptions({ locale: deviceInfo.language === 'zh' ? zhCN : enGB });
  updateHandler.setup({ store, isOn: false });
  setApiOptions({ requestTimeout: REQUEST_TIMEOUT });
  setIsDataCenterOn(false);
  appManager.setApp(Apps.PHONE);
}
