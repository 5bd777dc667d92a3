import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { space, usePadResponsiveLayout } from '../../kit';
import { useToolbarSide } from './side';

/** Of each of the bars above and below. */
const BAR = 64;
/** What all tools need of the height of the window, with the bars. */
const ENOUGH = 680;
/** So far pens that are pulled out reach onto the canvas. */
const OVERHANG = 48;

/** The tools below each other. In low windows, such as enlarged ones, they scroll between the bars. */
export function ToolColumn({ children }: { children: ReactNode }) {
  const { windowHeight } = usePadResponsiveLayout();
  const isLeft = useToolbarSide() === 'left';
  if (windowHeight >= ENOUGH) return <View style={styles.column}>{children}</View>;
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      style={[
        styles.scroller,
        { maxHeight: windowHeight - 2 * BAR },
        isLeft ? { marginRight: -OVERHANG } : { marginLeft: -OVERHANG },
      ]}
      contentContainerStyle={isLeft ? { paddingRight: OVERHANG } : { paddingLeft: OVERHANG }}
    >
      <View style={styles.column}>{children}</View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  column: { margin: space.xxs, alignItems: 'center', pointerEvents: 'box-none' },
  scroller: { flexGrow: 0, flexShrink: 0, pointerEvents: 'box-none' },
});
