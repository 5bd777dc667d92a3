import { type ReactNode, useEffect, useRef } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { SidePanelPositions, useIsMiniLayerManagerVisible, usePendingViewType } from '#core';
import { useAuthState } from '../../accessors';
import { setInert } from '../../kit';
import { BottomBar } from '../bottom-bar';
import { FollowingWork } from '../following';
import { WhiteBoard } from '../native-canvas';
import { SidePanel, SidePanelWork } from '../side-panels';
import { MiniLayerManager } from '../side-panels/layers/mini-layer-manager';
import { StickerPicker } from '../stickers';
import { ColorPaletteEditor, ToolbarContainer } from '../toolbar';
import { CanvasTopBar, LoginBar } from '../top-bar';
import { usePresentationIdle } from './presentation-idle';

/** The canvas with the open board, and around it everything to work with. */
export function CanvasLayer() {
  const isLayerManagerVisible = useIsMiniLayerManagerVisible();
  const onTouchStart = usePresentationIdle();
  return (
    <View style={styles.layer} onTouchStart={onTouchStart}>
      <WhiteBoard />
      <SidePanelWork />
      <FollowingWork />
      <StickerPicker />
      <ColorPaletteEditor />
      {isLayerManagerVisible && <MiniLayerManager />}
      <InterfaceLayer />
    </View>
  );
}

/** While the user moves the canvas to choose a view, nothing stands before it. */
function InterfaceLayer() {
  const isChoosingView = usePendingViewType() !== '';
  const { isLoggedIn } = useAuthState();
  const view = useRef<View>(null);
  // Its buttons would take touches and keys though nobody sees them.
  useEffect(() => setInert(view.current, isChoosingView), [isChoosingView]);
  return (
    <View
      ref={view}
      pointerEvents={isChoosingView ? 'none' : 'box-none'}
      style={[styles.interface, isChoosingView && styles.invisible]}
    >
      <SidePanel position={SidePanelPositions.LEFT} />
      <BetweenPanels>
        {!isLoggedIn && <LoginBar />}
        <CanvasTopBar />
        <BottomBar />
        <ToolbarContainer />
      </BetweenPanels>
      <SidePanel position={SidePanelPositions.RIGHT} />
    </View>
  );
}

/** A panel in the whole window leaves no room here, and covers what would be reached by keyboard. */
function BetweenPanels({ children }: { children: ReactNode }) {
  const view = useRef<View>(null);
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setInert(view.current, layout.width === 0);
  return (
    <View ref={view} onLayout={onLayout} pointerEvents="box-none" style={styles.main}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  interface: { ...StyleSheet.absoluteFill, flexDirection: 'row' },
  main: { flex: 1 },
  invisible: { opacity: 0 },
});
