/*
 * Renders the panel at one side of the canvas, with a width that depends on whether one is open
 * there. The shared interface state decides which mode is open on which side, and the mode picks a
 * component from a table. The size state of usePanelWidth goes down to that component, which can
 * change it through setIsFull. A new mode mounts a new component, since the boundary around it is
 * keyed by the mode.
 */
import type { ReactNode } from 'react';
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { makeReader, SidePanelModes, SidePanelPositions, useFollowGuestId } from '#core';
import { useIsBoardResting, useOnSidePanelTouchStart } from '../../accessors';
import { clipped, setInert, slidingWidth, useAppThemeDesign } from '../../kit';
import { CommentPanel } from './comments';
import { LayerPanel } from './layers';
import { PagePanel } from './pages';
import { PanelBoundary } from './panel-boundary';
import type { MarkerPanelProps, PagePanelProps } from './panel-props';
import { sideOfPanel, useClosePanel } from './panel-state';
import { PresentationPanel } from './presentation';
import { StickerPanel } from './stickers';
import { usePanelWidth } from './use-panel-width';

export { SidePanelWork } from './panel-work';

type PanelProps = PagePanelProps & MarkerPanelProps;

/**
 * A mode without an entry here leaves the panel empty: Content finds no component and renders
 * nothing.
 */
const panels: Partial<Record<SidePanelModes, (props: PanelProps) => ReactNode>> = {
  [SidePanelModes.PAGES]: PagePanel,
  [SidePanelModes.PRESENTATION]: PresentationPanel,
  [SidePanelModes.COMMENTS]: CommentPanel,
  [SidePanelModes.STICKERS]: StickerPanel,
  [SidePanelModes.LAYER]: LayerPanel,
};

/** The mode of the panel that is open on a side. */
const useOpenMode = makeReader(({ ui }, position: SidePanelPositions) =>
  ui.sidePanelVisible && sideOfPanel(ui) === position ? ui.sidePanelMode : undefined,
);

/** The panel that is open on one side of the canvas. Its last one stays in it while it closes. */
export function SidePanel({ position }: { position: SidePanelPositions }) {
  const { themeColors } = useAppThemeDesign();
  const onTouchStart = useOnSidePanelTouchStart();
  const openMode = useOpenMode(position);
  const [shownMode, setShownMode] = useState<SidePanelModes>();
  // Set while rendering, so that React starts over with the new mode before it commits the old
  // one. The comparison ends the loop, and an undefined openMode leaves shownMode as it was.
  if (openMode && openMode !== shownMode) setShownMode(openMode);
  const { outerWidth, innerWidth, ...size } = usePanelWidth(openMode !== undefined);
  const followGuestId = useFollowGuestId();
  // Taken out of size, which is a new object on each render and would rerun the effect below every
  // time if it were a dependency.
  const { setIsFull } = size;
  // Whoever follows somebody wants to see what they do.
  useEffect(() => {
    if (followGuestId) setIsFull(false);
  }, [followGuestId, setIsFull]);
  const isLeft = position === SidePanelPositions.LEFT;
  const closePanel = useClosePanel();
  const panel = useRef<View>(null);
  // A resting board makes the panel inert though it may still be seen, while aria-hidden depends
  // on isAllHidden alone.
  const isInert = useIsBoardResting() || size.isAllHidden;
  useEffect(() => setInert(panel.current, isInert), [isInert]);
  return (
    <View
      ref={panel}
      aria-hidden={size.isAllHidden}
      pointerEvents={isInert ? 'none' : 'box-none'}
      onTouchStart={onTouchStart}
      style={[
        styles.panel,
        slidingWidth,
        isLeft && styles.left,
        { width: outerWidth, backgroundColor: themeColors.background_1 },
      ]}
    >
      <View style={{ width: innerWidth }}>
        {shownMode && (
          <PanelBoundary key={shownMode} isOpen={openMode !== undefined} onClose={closePanel}>
            <Content mode={shownMode} {...size} />
          </PanelBoundary>
        )}
      </View>
      {!size.isFull && (
        <View
          style={[
            styles.divider,
            isLeft ? styles.dividerOfLeft : styles.dividerOfRight,
            { backgroundColor: themeColors.background_7 },
          ]}
        />
      )}
    </View>
  );
}

function Content({
  mode,
  isFull,
  setIsFull,
  isAllHidden,
}: PagePanelProps & { mode: SidePanelModes }) {
  const onClose = useClosePanel();
  // The same element is returned until one of these five values changes, so React can skip the
  // whole panel when SidePanel renders for another reason, such as a new width or theme.
  return useMemo(() => {
    const Panel = panels[mode];
    return (
      Panel && (
        <Panel isFull={isFull} setIsFull={setIsFull} isAllHidden={isAllHidden} onClose={onClose} />
      )
    );
  }, [mode, isFull, setIsFull, isAllHidden, onClose]);
}

/**
 * The divider is on the edge towards the canvas: the right one of a left panel, the left one of a
 * right panel. Being absolute, it takes no room from the content.
 */
const styles = StyleSheet.create({
  panel: { zIndex: 1, flexDirection: 'row', ...clipped },
  left: { flexDirection: 'row-reverse' },
  divider: { position: 'absolute', top: 0, bottom: 0, width: 1, pointerEvents: 'none' },
  dividerOfLeft: { right: 0 },
  dividerOfRight: { left: 0 },
});
