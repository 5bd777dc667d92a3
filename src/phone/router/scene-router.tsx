import { useEffect, useSyncExternalStore } from 'react';
import { BackHandler, StyleSheet, View } from 'react-native';
import { colors } from '../kit';
import { handleBack } from './current-scene';
import { router } from './scene-history';
import { SceneView } from './scene-view';

/** Draws the pages that are open, each above the earlier ones. */
export function SceneRouter() {
  const { open } = useSyncExternalStore(router.subscribe, router.getState);
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', handleBack);
    return () => subscription.remove();
  }, []);

  return (
    <View style={styles.router}>
      {open.map((entry, index) => (
        <SceneView
          key={entry.id}
          open={entry}
          isFirst={index === 0}
          isCovered={open.slice(index + 1).some(({ scene }) => !scene.isBesidePage)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ router: { flex: 1, backgroundColor: colors.white } });
