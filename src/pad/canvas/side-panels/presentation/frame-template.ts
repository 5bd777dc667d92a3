/*
 * Builds the templates for a frame and for the title above a page's frames. Most outer parts have
 * no dimension, since the frame data place them for a row or a card; only what is the same in both
 * is fixed here. The keys are the contract with those data: a key renamed on one side alone leaves
 * its part without position or content. Each template is kept until a graphic or colour changes.
 */
import { useMemo } from 'react';
import type { ElementTemplate } from '#native/views/collection';
import { radius, textStyles, useAppThemeDesign } from '../../../kit';
import { useDynamicSvgs } from '../graphics';

/** The strip with the name and what can be chosen. */
export const STRIP = 48;

/** How each frame looks. The data say where its parts stand, which differs with the panel's size. */
export function useFrameTemplate(): ElementTemplate {
  const { background_7, fill_1 } = useAppThemeDesign().themeColors;
  const { arrowDownDynamicSvg, frameDynamicSvg, hiddenDynamicSvg, menuDynamicSvg } =
    useDynamicSvgs();
  return useMemo(() => {
    const text = { ...textStyles.note, color: fill_1, numberOfLines: 1 };
    // The line at the bottom sits STRIP above the container's edge, where the picture of a card
    // ends and its info begins. The data hide it in a row.
    const picture: ElementTemplate = {
      key: 'imageContainer',
      style: { overflow: 'hidden' },
      children: [
        { key: 'image', type: 'image', style: { overflow: 'hidden' } },
        { ...hiddenDynamicSvg, key: 'skipIcon' },
        { ...frameDynamicSvg, key: 'frameIcon' },
        {
          key: 'imageBottomBorder',
          dimension: { left: 0, right: 0, bottom: STRIP, height: 1 },
          style: { backgroundColor: background_7 },
        },
      ],
    };
    // The name ends 24 before the right edge, exactly the width of the box that holds the icon, so
    // a long name never runs beneath it.
    const effect: ElementTemplate = {
      key: 'effect',
      type: 'touchable',
      children: [
        {
          key: 'effectName',
          type: 'text',
          dimension: { left: 0, right: 24, top: 0, bottom: 0 },
          style: { ...text, textAlign: 'right' },
        },
        {
          dimension: { centerY: 0, right: 0, width: 24, height: 32 },
          children: [{ ...arrowDownDynamicSvg, key: 'effectIcon' }],
        },
      ],
    };
    // The touchable is the full 48 square, though the mark's box is only 32. That box takes no
    // touches itself, so a tap on it still counts for the menu.
    const menu: ElementTemplate = {
      key: 'menu',
      type: 'touchable',
      dimension: { centerY: 0, right: 0, width: STRIP, height: STRIP },
      children: [
        {
          pointerEvents: 'none',
          dimension: { centerX: 0, centerY: 0, width: 32, height: 32 },
          children: [{ ...menuDynamicSvg, key: 'menuSvg' }],
        },
      ],
    };
    return {
      key: 'item',
      type: 'touchable',
      style: { borderRadius: radius.s, overflow: 'hidden' },
      children: [
        picture,
        { key: 'info', children: [{ key: 'pageName', type: 'text', style: text }, effect, menu] },
      ],
    };
  }, [
    arrowDownDynamicSvg,
    frameDynamicSvg,
    hiddenDynamicSvg,
    menuDynamicSvg,
    background_7,
    fill_1,
  ]);
}

/** The name of a page over its frames. */
export function useTitleTemplate(): ElementTemplate {
  // Has no dimension of its own: the insets depend on the window's width and come with each
  // section's header.
  const { fill_1 } = useAppThemeDesign().themeColors;
  return useMemo(
    () => ({
      key: 'title',
      type: 'text',
      style: { ...textStyles.note, color: fill_1, fontWeight: '500', numberOfLines: 1 },
    }),
    [fill_1],
  );
}
