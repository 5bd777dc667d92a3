/*
 * Puts the phone's interface together and starts what it needs. Nothing is drawn until the loading
 * of the texts has ended, well or badly; then the pages, the startup and the toast layer are
 * mounted together. The set-up of the process begins in the same effect and doesn't wait for the
 * texts.
 */
import { useEffect, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { showDebugEntry } from '#common/build-flags';
import { deviceInfo } from '#common/device-info';
import { PhoneDebugButton } from '../developer/phone-debug-button';
import { initialize } from '../i18n';
import { colors, PhoneToastLayer, useFocusKeeper, watchingTaps } from '../kit';
import { router } from '../router';
import { PhoneRouter } from './phone-router';
import { setUpProcess } from './set-up';
import { PhoneStartup } from './startup';
import { store } from './store';

export function PhoneRoot() {
  const [catalogueReady, setCatalogueReady] = useState(false);
  useEffect(() => {
    // Texts that fail to load are shown as far as they are there.
    const show = () => setCatalogueReady(true);
    initialize(deviceInfo.language).then(show, show);
    setUpProcess(store);
  }, []);

  // Stands before the early return, because hooks have to run in the same order on every render.
  useFocusKeeper();

  // Holds back `PhoneStartup` as well, so it doesn't mount before the loading of the texts has
  // ended.
  if (!catalogueReady) return null;
  return (
    <GestureHandlerRootView style={styles.root}>
      <View {...watchingTaps} style={styles.root}>
        <StatusBar barStyle="dark-content" backgroundColor={colors.white} />
        <PhoneRouter />
        <PhoneStartup store={store} />
        {showDebugEntry && <PhoneDebugButton onPress={() => router.pushOnce('DebugPage')} />}
        <PhoneToastLayer />
      </View>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ root: { flex: 1, backgroundColor: colors.white } });
