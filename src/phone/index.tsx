import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { asyncStateManager } from '#core';
import { plimModule } from '#native/plim';
import { store } from './store';

/** The phone's interface. Its pages are still to come, and it says so. */
export function PhoneApp() {
  // The tablet's store exists on phones too: the process is this one's only when it is shown.
  useEffect(() => {
    asyncStateManager.init({ dispatch: store.dispatch });
    plimModule.hideSplashAnimation(true);
  }, []);
  return (
    <Provider store={store}>
      <View style={styles.root}>
        <Text role="heading" style={styles.title}>
          Plim for phones
        </Text>
        <Text style={styles.text}>Boards can be viewed here soon. Until then, use a tablet.</Text>
      </View>
    </Provider>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 8 },
  title: { fontSize: 20, fontWeight: '600', color: '#222' },
  text: { fontSize: 14, color: '#727272', textAlign: 'center' },
});
