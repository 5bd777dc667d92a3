/*
 * Floats a small list of the layers over the canvas. The number of layers gives the height, from
 * which usePlace works out where the panel may stand; a drag of the header and a change of the
 * surroundings both pass through the same function, which keeps it within that area. The panel
 * hides itself when the side panel shows the layers. Its rows are built from the same parts as
 * those of the larger list, but have neither names nor menus.
 */
import { useContext, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { actions, SidePanelModes, useAppDispatch, useLayers } from '#core';
import { useSidePanelState } from '../../../accessors';
import { T } from '../../../i18n';
import {
  DimensionContext,
  getSpringConfig,
  IconButton,
  Panel,
  space,
  ThemedText,
  ToolbarShadow,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { CloseDynamicSvg, PanDynamicSvg } from '../../../kit/icons';
import { useDynamicSvgs } from '../graphics';
import { List } from '../panel-list';
import { useCollection } from '../use-collection';
import { mark, ROW_HEIGHT, sectionsOfLayers, thumbnail, useLayerPatches } from './layer-rows';
import { type Area, areaIn, PANEL_WIDTH, type Point, placeIn } from './mini-panel-place';
import { useLayerEvents } from './use-layer-events';

/**
 * Of these 72, the title takes 48 and the handle above it the remaining 24.
 */
const HEADER = 72;
const TITLE = 48;
const HIGHEST = 300;
const ROW = { width: PANEL_WIDTH - 2 * space.m, height: ROW_HEIGHT };

const LAYOUT = {
  itemSize: ROW,
  headerSize: { height: 0 },
  minimumInteritemSpacing: space.m,
  minimumLineSpacing: space.xs,
  sectionInset: { left: space.m, right: space.m, top: space.xs, bottom: 0 },
  contentInset: { bottom: space.xs },
};

/** The layers of the page in a small panel that floats over the canvas. */
export function MiniLayerManager() {
  const count = useLayers().length;
  // Each row brings one gap above it, be it the inset of its section or the spacing between lines,
  // and the last term is the inset at the bottom. Three layers thus need 72 + 3 * 56 = 240 and
  // four gaps. From 300 on the panel stops growing. LAYOUT has to change together with this sum.
  const height = Math.min(HEADER + (ROW_HEIGHT + space.xs) * count + space.xs, HIGHEST);
  const { place, drag } = usePlace(height);
  const { themeColors } = useAppThemeDesign();
  const close = useClose();
  return (
    <Animated.View style={[styles.place, { transform: place.getTranslateTransform() }]}>
      <ToolbarShadow contentContainerStyle={{ width: PANEL_WIDTH, height }}>
        <Panel corner={8} />
        <GestureDetector gesture={drag}>
          <View style={styles.header}>
            <View style={styles.handle}>
              <PanDynamicSvg fill={themeColors.fill_4} width={20} />
            </View>
            <View style={styles.title}>
              <ThemedText
                value={T('layer')}
                numberOfLines={1}
                style={[styles.name, { color: themeColors.fill_1 }]}
              />
              <IconButton
                Icon={CloseDynamicSvg}
                label={T('default-close')}
                fill={themeColors.fill_1}
                onPress={close}
                style={styles.close}
              />
            </View>
          </View>
        </GestureDetector>
        <LayerList height={height - HEADER} />
      </ToolbarShadow>
    </Animated.View>
  );
}

/** The panel gives way to the larger one with the same layers. */
function useClose(): () => void {
  const dispatch = useAppDispatch();
  const { sidePanelVisible, sidePanelMode } = useSidePanelState();
  const isReplaced = sidePanelVisible && sidePanelMode === SidePanelModes.LAYER;
  // Waits for an effect because a dispatch doesn't belong in rendering.
  useEffect(() => {
    if (isReplaced) dispatch(actions.ui.setMiniLayerManagerVisible(false));
  }, [isReplaced, dispatch]);
  return () => dispatch(actions.ui.setMiniLayerManagerVisible(false));
}

/** Keeps the panel clear of what else lies over the canvas, and lets it be dragged by its header. */
function usePlace(panelHeight: number) {
  const { windowWidth, windowHeight } = useContext(DimensionContext);
  const { isToolbarLeft, isPaginationLeft, sidePanelVisible } = useSidePanelState();
  const area = areaIn({
    windowWidth,
    windowHeight,
    panelHeight,
    isToolbarLeft,
    isPaginationLeft,
    sidePanelVisible,
  });
  // The place and the area it was fitted to, which must be stored as a pair. It is a ref because
  // the panel is moved through the animated value and needs no render. Before the first placing
  // there is no area.
  const last = useRef<{ readonly at: Point; readonly area?: Area }>({ at: { x: 0, y: 0 } });
  const [place] = useState(() => new Animated.ValueXY());

  const properlyUpdateTranslate = (wanted: Point, isAnimated: boolean) => {
    // With the former area placeIn can tell that the panel stood at an edge and take it along when
    // that edge moves: from x 764 to 1084, for instance, when the side panel closes in a window
    // 1366 wide.
    const at = placeIn(area, wanted, last.current.area);
    // Records the target at once, even if the spring is still on its way. Later moves start from
    // there and not from a place in between.
    last.current = { at, area };
    if (isAnimated) Animated.spring(place, { ...getSpringConfig(0.6), toValue: at }).start();
    else place.setValue(at);
  };
  // Lets the effects use the area of the latest render without listing it as a dependency. They
  // run only for the changes they name.
  const stay = useEffectEvent((isAnimated: boolean) =>
    properlyUpdateTranslate(last.current.at, isAnimated),
  );
  // False until the first placing, which is not animated; otherwise the panel would fly in from
  // the corner of the window.
  const isOpen = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what the panel gives way to
  useEffect(() => {
    // Has to come before the flag is set, or the first placing would be animated too.
    stay(isOpen.current);
    isOpen.current = true;
  }, [panelHeight, isToolbarLeft, isPaginationLeft, sidePanelVisible]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it goes with the edge of the window
  useEffect(() => stay(false), [windowWidth, windowHeight]);

  /** From the finger to the panel, which keeps it under the same point. */
  const distance = useRef<Point>({ x: 0, y: 0 });
  // The callbacks use refs and an Animated value, which live on the JavaScript thread, hence
  // runOnJS.
  const drag = Gesture.Pan()
    .runOnJS(true)
    .onBegin(({ absoluteX, absoluteY }) => {
      // With the panel at (500, 200) and the finger at (520, 210) the distance is (-20, -10). A
      // finger at (600, 300) then asks for (580, 290). The distance stays fixed during the drag,
      // so a finger that comes back from beyond the edge meets the panel at the same point.
      const { x, y } = last.current.at;
      distance.current = { x: x - absoluteX, y: y - absoluteY };
    })
    .onUpdate(({ absoluteX, absoluteY }) =>
      properlyUpdateTranslate(
        { x: distance.current.x + absoluteX, y: distance.current.y + absoluteY },
        false,
      ),
    );
  return { place, drag };
}

function LayerList({ height }: { height: number }) {
  const layers = useLayers();
  const svgs = useDynamicSvgs();
  const patchesOf = useLayerPatches();
  // The memos keep the template, the sections and the frame identical between renders, so the
  // collection gets new ones only when icons, layers or the height change.
  const collection = useCollection({
    item: useMemo(
      () => ({
        key: 'item',
        type: 'touchable',
        children: [
          mark('visible', { left: -space.xxs }, { ...svgs.shownDynamicSvg, key: 'visibleSvg' }),
          thumbnail(svgs.backgroundDynamicSvg),
          mark('lock', { right: -space.xxs }, svgs.lockDynamicSvg),
        ],
      }),
      [svgs],
    ),
    sections: useMemo(() => sectionsOfLayers(layers, patchesOf), [layers, patchesOf]),
    layout: LAYOUT,
    frame: useMemo(() => ({ x: 0, y: HEADER, width: PANEL_WIDTH, height }), [height]),
  });
  // No callback for a menu is passed, as these rows have no mark for it.
  return <List of={collection} itemSize={ROW} onEvent={useLayerEvents(collection)} />;
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, top: 0 },
  header: { height: HEADER },
  handle: { height: HEADER - TITLE, alignItems: 'center', justifyContent: 'flex-end' },
  title: {
    height: TITLE,
    paddingLeft: space.m,
    paddingRight: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
  },
  name: { flex: 1, ...textStyles.label, fontWeight: '500' },
  close: { width: 40, height: 40, padding: 0 },
});
