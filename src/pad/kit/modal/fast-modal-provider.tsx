import { useLayoutEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { modalStack } from './modal-stack';

/** Draws the modal stack. It comes after everything that modals are to lie over. */
export function FastModalProvider() {
  const entries = useSyncExternalStore(modalStack.subscribe, modalStack.entries);
  // Before the effects of modals that are visible from the start, which would find no stack.
  useLayoutEffect(modalStack.start, []);
  return (
    <View style={[StyleSheet.absoluteFill, styles.stack]}>
      {entries.map(({ key, element }) => (
        <View key={key} style={[StyleSheet.absoluteFill, styles.layer]}>
          {element}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { zIndex: 10, pointerEvents: 'box-none' },
  layer: { pointerEvents: 'box-none' },
});
