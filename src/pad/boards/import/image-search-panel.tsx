/*
 * Shows the image search as a web page inside the dialog and imports what the page posts. Each
 * message passes the layer check, is read by readFoundImages and goes to importFiles, which closes
 * the dialog and later hands the images to openOnCanvas. In the other direction, the panel tells
 * the page about dark mode. A setting of the device can put a note in place of all this.
 */
import { useEffect, useRef, useState } from 'react';
import { Platform, Settings, StyleSheet, View } from 'react-native';
import { deviceInfo } from '#common/device-info';
import { devServerConfig, GoogleSearch, getServerConfig, makePerformer } from '#core';
import { type WebPageCommands, WebPageView } from '#native/views/web-page';
import { T } from '../../i18n';
import { EmptyNote, LoadingSpinner, useAppThemeDesign } from '../../kit';
import { importFiles } from '../finder/import-files';
import { useCheckActiveLayerUnlockAndVisibleThenPerform } from '../pages/layer-actions';
import { readFoundImages } from './found-images';
import { openOnCanvas } from './open-on-canvas';

const headers = { 'Accept-Language': 'en,zh-CN;q=0.9,zh;q=0.8' };
const userAgent =
  'Mozilla/5.0 AppleWebKit/605.1.15 (KHTML, like Gecko) Version/15.1 Safari/605.1.15';

/** Organizations that manage their devices can keep people from searching the web. */
const isSearchOff = () => Platform.OS === 'ios' && Boolean(Settings.get('DisableImageSearch'));

function addressOf(isDark: boolean): string {
  // Nothing is put between the domain and the path, so the domain has to end with a slash.
  const site = getServerConfig().domain || devServerConfig.domain;
  const query = `r=${deviceInfo.appVersion}&lang=us&dark-mode=${isDark}`;
  return `${site}_new-image-search/?${query}`;
}

/** The page is made for browsers, too, which have another ground and can be zoomed. */
const preparation = (isDark: boolean) => `(() => {
  const viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'initial-scale=1, maximum-scale=1, user-scalable=0';
  document.head.append(viewport);
  document.body.style.backgroundColor = '${isDark ? '#000' : '#fff'}';
})()`;

const useImportFiles = makePerformer(importFiles);

/** Finds images of the web on a page of the service, and brings them onto the open board. */
export function ImageSearchPanel() {
  // Read once per mount through the lazy initializer, so a changed setting counts when the panel
  // is next mounted.
  const [isOff] = useState(isSearchOff);
  if (isOff) return <EmptyNote title={T('image-search', { id: 'no-access' })} />;
  return <SearchPage />;
}

/**
 * A component of its own, so that its hooks do not run at all when searching is off.
 */
function SearchPage() {
  const { isDark, themeStyles } = useAppThemeDesign();
  const page = useRef<WebPageCommands>(null);
  // One object for as long as the page is mounted; the images found here all refer to it as their
  // api.
  const [search] = useState(() => new GoogleSearch({ provider: 'search' }));
  // A spinner covers the page until its first load ends. It does not come back later, as nothing
  // sets this to false again.
  const [isLoaded, setIsLoaded] = useState(false);
  const ifLayerIsOpen = useCheckActiveLayerUnlockAndVisibleThenPerform();
  const importFound = useImportFiles();

  // Runs after mounting and whenever the theme changes, so that an open page hears of the change.
  useEffect(() => {
    page.current?.post({ text: JSON.stringify({ type: 'dark_mode', enabled: isDark }) });
  }, [isDark]);

  return (
    <View style={styles.panel}>
      <WebPageView
        ref={page}
        label={T('image-search', { id: 'title' })}
        url={addressOf(isDark)}
        headers={headers}
        userAgent={userAgent}
        preparation={preparation(isDark)}
        onLoadEnd={() => setIsLoaded(true)}
        onMessage={({ data }) =>
          ifLayerIsOpen(() => importFound(readFoundImages(data, search), openOnCanvas))
        }
        style={styles.page}
      />
      {!isLoaded && (
        <View style={[StyleSheet.absoluteFill, themeStyles.modal, styles.cover]}>
          <LoadingSpinner width={38} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1 },
  page: { flex: 1 },
  cover: { alignItems: 'center', justifyContent: 'center' },
});
