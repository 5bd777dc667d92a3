/*
 * Lets a panel grow from a square switch to its full height and back, while its contents fade over
 * into each other. Two sprung values follow isOpen: the height, and an openness between closed at
 * 0 and open at 1. The switch takes 1 minus the openness and the tools take the openness itself,
 * so one comes as the other goes. All layers stay mounted, and Layer keeps the hidden ones out of
 * reach.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, StyleSheet, type View, type ViewStyle } from 'react-native';
import { clipped, Panel, setInert, space, ToolbarShadow } from '../../../kit';
import { ToolModes } from '../constants';
import { useSprungSize } from '../gliding';
import { ToolModeSwitch } from './mode-switch';

/**
 * Serves as the height of a closed panel, too, which makes it a square.
 */
export const PANEL_WIDTH = 48;

interface ToolPanelProps {
  /** Of its tools; closed it shows a switch alone. */
  mode: ToolModes;
  isOpen: boolean;
  /**
   * The caller must work this out, as the tools lie in an absolute layer that can't stretch the
   * panel. If it is too small, the last tools are clipped.
   */
  openHeight: number;
  onOpen: () => void;
  /** What may reach beyond the panel. */
  overhang?: ReactNode;
  children: ReactNode;
}

/** One of the two panels that trade places: one is open, the other a switch. */
export function ToolPanel({
  mode,
  isOpen,
  openHeight,
  onOpen,
  overhang,
  children,
}: ToolPanelProps) {
  const height = useSprungSize(isOpen ? openHeight : PANEL_WIDTH);
  const openness = useSprungSize(isOpen ? 1 : 0);
  // The switch expects the mode of the open panel. It shows only while this panel is closed, and
  // then the other one is open.
  const other = mode === ToolModes.PAINT ? ToolModes.NORMAL : ToolModes.PAINT;
  return (
    <ToolbarShadow style={styles.panel}>
      <Animated.View style={{ height }}>
        <Panel corner={8} />
        <Layer isShown={!isOpen} opacity={Animated.subtract(1, openness)} style={styles.switch}>
          <ToolModeSwitch mode={other} onPress={onOpen} />
        </Layer>
        <Layer isShown={isOpen} opacity={openness} style={styles.tools}>
          {children}
        </Layer>
        <Layer isShown={isOpen} opacity={openness} style={styles.overhang}>
          {overhang}
        </Layer>
      </Animated.View>
    </ToolbarShadow>
  );
}

interface LayerProps {
  isShown: boolean;
  opacity: Animated.WithAnimatedValue<number>;
  style: ViewStyle;
  children: ReactNode;
}

/** Fades in and out; while it is out, nothing on it can be reached. */
function Layer({ isShown, opacity, style, children }: LayerProps) {
  const view = useRef<View>(null);
  // setInert needs the mounted view, so it runs in an effect, after the first render and whenever
  // isShown changes.
  useEffect(() => setInert(view.current, !isShown), [isShown]);
  // A shown layer takes no touches itself, only its children do. The overhang lies over the tools
  // and would otherwise block those beneath its empty parts.
  return (
    <Animated.View
      ref={view}
      aria-hidden={!isShown}
      pointerEvents={isShown ? 'box-none' : 'none'}
      style={[style, { opacity }]}
    >
      {children}
    </Animated.View>
  );
}

/**
 * Only the tools are clipped to the panel, so that they don't stick out while it is still growing.
 * The overhang must stay unclipped.
 */
const styles = StyleSheet.create({
  panel: { width: PANEL_WIDTH, margin: space.xxs },
  switch: { position: 'absolute', padding: space.hair },
  tools: { ...StyleSheet.absoluteFill, ...clipped },
  overhang: { position: 'absolute', padding: space.hair },
});
