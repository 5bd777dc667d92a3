import { Linking } from 'react-native';
import { getServerConfig, Log } from '#core';

/** Opens a page of the service's web site in the browser. */
export function openSitePage(path: 'how-to-import-pdf' | 'privacy/' | 'terms-of-service/'): void {
  Linking.openURL(getServerConfig().domain + path).catch((error) => Log.errorNR(error));
}
