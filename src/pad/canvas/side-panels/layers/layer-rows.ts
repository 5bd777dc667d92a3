/*
 * Describes the rows of layers for both the side panel and the small floating one. The templates
 * of mark and thumbnail hold what is the same in every row, and the function from useLayerPatches
 * gives what depends on the layer, matched to the views by key. sectionsOfLayers then sorts the
 * layers by kind and calls such a function for each of them. The events in the patches carry the
 * identifier of the layer, by which a tap is traced back to it.
 */
import { useCallback } from 'react';
import type {
  CollectionItem,
  CollectionSection,
  ElementPatches,
  ElementTemplate,
} from '#native/views/collection';
import { CanvasLayer, type LayerInfo } from '#protocol';
import { useActiveBoard, useBoardBackgroundColor } from '../../../accessors';
import { radius, useAppThemeDesign } from '../../../kit';
import { backgroundOf, useDynamicSvgs } from '../graphics';

const { ANNOTATION, BACKGROUND } = CanvasLayer.Type;

/** Of the marks at both ends of a row. */
export const MARK = 40;
export const ROW_HEIGHT = 56;

/**
 * Opacity of the picture and the name of a layer that is switched off: it is faded, but can still
 * be recognised in the list.
 */
const HIDDEN = 0.2;
/**
 * Opacity of the picture in the background row, whether that layer is visible or not.
 */
const GROUND = 0.6;

/** A mark that is larger than what is seen of it. */
export const mark = (
  key: string,
  edge: { readonly left: number } | { readonly right: number },
  icon: ElementTemplate,
): ElementTemplate => ({
  key,
  type: 'touchable',
  dimension: { ...edge, centerY: 0, width: MARK, height: MARK },
  children: [
    {
      pointerEvents: 'none',
      dimension: { centerX: 0, centerY: 0, width: 32, height: 32 },
      children: [icon],
    },
  ],
});

/** What lies on a layer; what can be seen through is chequered. */
export const thumbnail = (ground: ElementTemplate): ElementTemplate => ({
  key: 'thumbnail',
  dimension: { left: MARK, width: 88, top: 0, bottom: 0 },
  style: { borderRadius: radius.s, overflow: 'hidden' },
  children: [
    { ...ground, key: 'background' },
    { key: 'image', type: 'image', dimension: { left: 0, right: 0, top: 0, bottom: 0 } },
  ],
});

/** How rows show what their layers are. Those of the board's own ground can't be touched. */
export function useLayerPatches(): (info: LayerInfo) => ElementPatches {
  const { backgroundGrid } = useActiveBoard().activeBoard;
  // What is drawn for a dark board can't be seen on a light panel.
  const { backgroundColor } = useBoardBackgroundColor();
  const { background_7, plim_blue } = useAppThemeDesign().themeColors;
  const { shownDynamicSvg, hiddenDynamicSvg } = useDynamicSvgs();
  // Callers build their sections in a useMemo that depends on this function. It keeps its identity
  // until a colour, an icon or the grid changes, so the rows aren't all built again on each
  // render.
  return useCallback(
    (info) => {
      // An info may come without a layer. An empty one lets the getters below answer with their
      // defaults.
      const layer = info.getLayer() ?? new CanvasLayer();
      const itemId = layer.getId();
      // The background row differs in several patches: it takes no touches, shows no mark for
      // visibility and no chequers, and its picture comes from the grid of the board instead of a
      // thumbnail.
      const isGround = layer.getType() === BACKGROUND;
      const isVisible = layer.getIsVisible();
      const isActive = info.getIsActive();
      return {
        item: {
          event: { key: 'tapItem', itemId },
          pointerEvents: isGround ? 'none' : 'auto',
          accessibilityState: { selected: isActive },
        },
        visible: {
          event: { key: 'toggleVisible', itemId },
          style: { opacity: isGround ? 0 : 1 },
          accessibilityState: { checked: isVisible },
        },
        visibleSvg: { svg: (isVisible ? shownDynamicSvg : hiddenDynamicSvg).svg },
        thumbnail: {
          style: {
            backgroundColor,
            borderColor: isActive ? plim_blue : background_7,
            borderWidth: isActive ? 2 : 1,
          },
        },
        background: { style: { opacity: isGround ? 0 : 1 } },
        image: isGround
          ? { base64: backgroundOf(backgroundGrid), style: { opacity: GROUND } }
          : { base64: info.getThumbnail(), style: { opacity: isVisible ? 1 : HIDDEN } },
        lock: {
          event: { key: 'toggleLock', itemId },
          accessibilityState: { checked: layer.getIsLocked() },
          style: { opacity: layer.getIsLocked() ? 1 : 0 },
        },
      };
    },
    [backgroundColor, backgroundGrid, background_7, plim_blue, shownDynamicSvg, hiddenDynamicSvg],
  );
}

/**
 * A missing layer counts as hidden and gives 0.2.
 */
export const opacityOf = (layer?: CanvasLayer) => (layer?.getIsVisible() ? 1 : HIDDEN);

/**
 * This is also the order of the sections from top to bottom.
 */
const kinds = ['annotation', 'content', 'background'] as const;
export type LayerKind = (typeof kinds)[number];

export function kindOf(info: LayerInfo): LayerKind {
  // Anything that is neither annotation nor background is content, including an info without a
  // layer.
  const type = info.getLayer()?.getType();
  if (type === ANNOTATION) return 'annotation';
  return type === BACKGROUND ? 'background' : 'content';
}

/** Layers by their kinds, of which only the content can be put into another order. */
export function sectionsOfLayers(
  layers: readonly LayerInfo[],
  patchesOf: (info: LayerInfo) => ElementPatches,
  headerOf?: (kind: LayerKind) => CollectionSection['header'],
): CollectionSection[] {
  // Within a kind the layers keep their order. Content a, background g and content b become two
  // sections, content with a and b, then background with g; there is none for annotations.
  return kinds.flatMap((kind): CollectionSection[] => {
    const items = layers
      .filter((info) => kindOf(info) === kind)
      .map(
        (info): CollectionItem => ({
          itemId: info.getLayer()?.getId() ?? '',
          draggable: kind !== 'background',
          nextViewsData: patchesOf(info),
        }),
      );
    // An empty kind gives no section, and so no header without rows. The index of a section
    // therefore doesn't tell its kind.
    return items.length > 0
      ? [{ header: headerOf?.(kind), droppable: kind === 'content', items }]
      : [];
  });
}
