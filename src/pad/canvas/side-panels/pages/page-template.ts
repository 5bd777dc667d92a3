/*
 * Builds the template a native list draws each page from: a bordered touchable with a picture
 * above a bar for the name and menu, and an invisible add mark on either side. The template holds
 * shapes and colours only. Parts carry keys so that the data of one page can address them, and the
 * whole is rebuilt only when a graphic or theme colour changes.
 */
import { useMemo } from 'react';
import type { ElementTemplate } from '#native/views/collection';
import { radius, space, textStyles, useAppThemeDesign } from '../../../kit';
import { useDynamicSvgs } from '../graphics';

/** The bar with the name, and what stands in it. */
export const BAR = 48;

const WHOLE = { left: 0, top: 0, right: 0, bottom: 0 };

/** How each page looks: its picture, its name and menu, and beside it the marks that add others. */
export function usePageTemplate(): ElementTemplate {
  const { background_1, background_7, fill_1 } = useAppThemeDesign().themeColors;
  const { addDynamicSvg, menuDynamicSvg } = useDynamicSvgs();
  return useMemo(() => {
    const framed = { borderWidth: 1, borderColor: background_7, backgroundColor: background_1 };
    // A negative offset of BAR puts the 48 wide square wholly outside the page's edge, in the gap
    // beside it. It starts at opacity 0, so it stays unseen unless data change its style.
    const addMark = (key: string, edge: 'left' | 'right'): ElementTemplate => ({
      key,
      type: 'touchable',
      dimension: { width: BAR, height: BAR, centerY: 0, [edge]: -BAR },
      style: { opacity: 0 },
      children: [addDynamicSvg],
    });
    const name: ElementTemplate = {
      key: 'name',
      type: 'text',
      dimension: { left: space.m, right: BAR + space.m, centerY: 0, height: BAR },
      style: { ...textStyles.label, color: fill_1, numberOfLines: 1 },
    };
    const menu: ElementTemplate = {
      key: 'menu',
      type: 'touchable',
      dimension: { width: BAR, height: BAR, right: 0, centerY: 0 },
      children: [{ ...menuDynamicSvg, key: 'menuSvg' }],
    };
    const page: ElementTemplate = {
      key: 'item',
      type: 'touchable',
      dimension: WHOLE,
      style: { ...framed, borderRadius: radius.s, overflow: 'hidden' },
      children: [
        { key: 'image', type: 'image', dimension: { ...WHOLE, bottom: BAR } },
        {
          dimension: { left: 0, right: 0, bottom: 0, height: BAR },
          style: framed,
          children: [name, menu],
        },
      ],
    };
    // The marks are siblings of the page, not children: the page has overflow hidden, which would
    // clip anything outside its edges.
    return { children: [addMark('addPrev', 'left'), addMark('addNext', 'right'), page] };
  }, [addDynamicSvg, menuDynamicSvg, background_1, background_7, fill_1]);
}
