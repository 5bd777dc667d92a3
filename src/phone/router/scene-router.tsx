/*
 * Turns the history's list of open pages into stacked views and hands the platform's back key to
 * handleBack while mounted. Pages that were just closed are drawn after the open ones until their
 * view calls forget. Views are keyed by the entry's id, so a page keeps its view and state while
 * it leaves.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { BackHandler, StyleSheet, View } from 'react-native';
import { colors } from '../kit';
import { handleBack } from './current-scene';
import { type OpenScene, router } from './scene-history';
import { SceneView } from './scene-view';

/** Draws the pages that are open, each above the earlier ones. */
export function SceneRouter() {
  const { open } = useSyncExternalStore(router.subscribe, router.getState);
  const [leaving, forget] = useLeaving(open);
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', handleBack);
    return () => subscription.remove();
  }, []);

  return (
    <View style={styles.router}>
      {[...open, ...leaving].map((entry, index) => (
        <SceneView
          key={entry.id}
          open={entry}
          isFirst={index === 0}
          isCovered={open.slice(index + 1).some(({ scene }) => !scene.isBesidePage)}
          onLeft={leaving.includes(entry) ? forget : undefined}
        />
      ))}
    </View>
  );
}

const none: readonly OpenScene[] = [];

/** The page that was closed last, for as long as it is seen to go. Alerts go at once. */
function useLeaving(open: readonly OpenScene[]) {
  const [last, setLast] = useState(open);
  const [leaving, setLeaving] = useState(none);
  // Setting state during rendering makes React repeat it before drawing children, so the closed
  // page isn't unmounted in between.
  if (open !== last) {
    const closed = last.slice(open.length);
    // Holds when pages went from the end: [1, 2, 3] to [1, 2] leaves 3, but [1, 3] fails at its
    // second entry.
    const isClosing = open.every((entry, index) => entry === last[index]);
    setLast(open);
    setLeaving(isClosing ? closed.filter(({ isOverlay }) => !isOverlay) : none);
  }
  return [leaving, () => setLeaving(none)] as const;
}

const styles = StyleSheet.create({ router: { flex: 1, backgroundColor: colors.white } });
