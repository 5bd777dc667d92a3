/*
 * Shows the layers of the active page as a native list in sections. Templates describe the views
 * of a row once, and useSections supplies the patches that fill them for each layer; useCollection
 * joins both with the layout and the frame. Events of the rows go through useLayerEvents, which
 * calls back here to open the menu of a layer. Opening that menu also pauses following, so that
 * the page isn't turned by somebody else meanwhile.
 */
import { useContext, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useActivePageId, useLayers, usePauseFollow } from '#core';
import type { ElementPatches, ElementTemplate, WindowFrame } from '#native/views/collection';
import type { LayerInfo } from '#protocol';
import { useIsActiveBoardEditable } from '../../../accessors';
import { T } from '../../../i18n';
import { DimensionContext, space, textStyles, useAppThemeDesign } from '../../../kit';
import { useDynamicSvgs } from '../graphics';
import { HEADER_BAR } from '../header/header-bar';
import { List } from '../panel-list';
import type { LayerPanelProps } from '../panel-props';
import { useCollection, useOpeningPlace } from '../use-collection';
import { LayerMenu } from './layer-menu';
import { LayerPanelHeader } from './layer-panel-header';
import {
  kindOf,
  MARK,
  mark,
  opacityOf,
  ROW_HEIGHT,
  sectionsOfLayers,
  thumbnail,
  useLayerPatches,
} from './layer-rows';
import { useLayerEvents } from './use-layer-events';

const ROW = { width: __SIDE_WIDTH__ - 2 * space.m, height: ROW_HEIGHT };
/**
 * Room for the two bars that LayerPanelHeader puts on top of each other. The frame of the list
 * starts here and is shorter than the window by as much.
 */
const TOP = 2 * HEADER_BAR;

const LAYOUT = {
  itemSize: ROW,
  headerSize: { height: 40 },
  minimumInteritemSpacing: space.m,
  minimumLineSpacing: space.xs,
  sectionInset: { left: space.m, top: space.m, right: space.m, bottom: space.m },
};

const titles = {
  annotation: 'layer-annotation',
  content: 'layer-content',
  background: 'layer-background',
} as const;

/** The layers of the page: which one is drawn on, which are seen, and in what order. */
export function LayerPanel({ isAllHidden }: LayerPanelProps) {
  const { windowHeight } = useContext(DimensionContext);
  const frame = useMemo(
    () => ({ x: 0, y: TOP, width: __SIDE_WIDTH__, height: windowHeight - TOP }),
    [windowHeight],
  );
  const pageId = useActivePageId();
  const pauseFollow = usePauseFollow();
  // Holds identifiers and not the layer itself, so that LayerMenu looks up its present state on
  // each render. When `at` is null the dropdown is closed, but LayerMenu stays mounted for its
  // naming dialog.
  const [menu, setMenu] = useState<{ pageId: string; layerId: string; at: WindowFrame | null }>();
  const sections = useSections();
  const collection = useCollection({ ...useTemplates(), sections, layout: LAYOUT, frame });
  const onEvent = useLayerEvents(collection, (layer, at) => {
    pauseFollow(true);
    setMenu({ pageId, layerId: layer.getId(), at });
  });

  const activeId = useLayers()
    .find((info) => info.getIsActive())
    ?.getLayer()
    ?.getId();
  // One number for each section, -1 where the active layer isn't in it. If the second row of the
  // second of three sections is active, places is [-1, 1, -1], which gives section 1 and item 1.
  // Without an active layer both end up as -1.
  const places = sections.map(({ items }) => items.findIndex(({ itemId }) => itemId === activeId));
  const section = places.findIndex((place) => place >= 0);
  useOpeningPlace(collection, isAllHidden, { section, item: places[section] ?? -1 });

  return (
    <View style={styles.panel}>
      <LayerPanelHeader />
      <List of={collection} itemSize={ROW} onEvent={onEvent} />
      {/* Other pages have layers of the same identifier. */}
      {menu?.pageId === pageId && (
        <LayerMenu {...menu} onClose={() => setMenu({ ...menu, at: null })} />
      )}
    </View>
  );
}

function useTemplates(): { item: ElementTemplate; header: ElementTemplate } {
  const { fill_1 } = useAppThemeDesign().themeColors;
  const svgs = useDynamicSvgs();
  return useMemo(() => {
    const text = { ...textStyles.label, color: fill_1 };
    // The thumbnail ends at 40 + 88 = 128, so a left of 144 leaves a gap of 16. The right side
    // keeps two marks free until a patch says otherwise.
    const name: ElementTemplate = {
      key: 'name',
      type: 'text',
      dimension: { left: 144, right: 2 * MARK, centerY: 0 },
      style: { ...text, numberOfLines: 2 },
    };
    // Patches find their views by these keys. A key renamed here must also be renamed in
    // useLayerPatches or useSections, or its view keeps the look of the template.
    return {
      item: {
        key: 'item',
        type: 'touchable',
        children: [
          mark('visible', { left: -space.xxs }, { ...svgs.shownDynamicSvg, key: 'visibleSvg' }),
          thumbnail(svgs.backgroundDynamicSvg),
          name,
          mark('lock', { right: MARK - space.xxs }, svgs.lockDynamicSvg),
          mark('menu', { right: -space.xxs }, svgs.menuDynamicSvg),
        ],
      },
      header: {
        key: 'title',
        type: 'text',
        dimension: { centerY: 0, left: space.m, right: space.m },
        style: { ...text, fontWeight: '500' },
      },
    };
  }, [svgs, fill_1]);
}

function useSections() {
  const layers = useLayers();
  const isEditable = useIsActiveBoardEditable();
  const patchesOf = useLayerPatches();
  return useMemo(() => {
    // Adds to the common patches what only this list shows: the name and the menu. The lock of an
    // unlocked layer is invisible, so the name may run over its place and keeps 40 free at the
    // right, against 80 when locked. An empty name is replaced by the general word for a layer.
    const withName = (info: LayerInfo): ElementPatches => {
      const layer = info.getLayer();
      const itemId = layer?.getId();
      // The background has no menu, nor has any layer of a board that can't be edited. The mark is
      // only made transparent, so its view and the layout of the row stay the same.
      const hasMenu = isEditable && kindOf(info) !== 'background';
      return {
        ...patchesOf(info),
        name: {
          text: layer?.getName() || T('layer'),
          dimension: { left: 144, right: layer?.getIsLocked() ? 2 * MARK : MARK, centerY: 0 },
          style: { opacity: opacityOf(layer) },
        },
        menu: { event: { key: 'tapMenu', itemId }, style: { opacity: hasMenu ? 1 : 0 } },
      };
    };
    return sectionsOfLayers(layers, withName, (kind) => ({
      nextViewsData: { title: { text: T(titles[kind]) } },
    }));
  }, [layers, isEditable, patchesOf]);
}

const styles = StyleSheet.create({ panel: { flex: 1 } });
