import {
  actions,
  type DiyBrush,
  defaultDarkDiyBrushList,
  defaultDiyBrushList,
  type Performing,
} from '#core';
import { preferenceKeeper } from '../../../accessors';
import { accountOf } from './brush-setters';

/** Colours that the first pen has before its user chooses one. */
const [lightPen, darkPen] = [defaultDiyBrushList, defaultDarkDiyBrushList].map(
  ([, pen]) => pen?.color ?? '',
);

/**
 * The list in which the pen can be seen on boards of the given lightness. Only the usual brushes are
 * touched, and of these only a pen that still has the usual colour of the other boards.
 */
export function withThemePen(brushes: readonly DiyBrush[], isDark: boolean): readonly DiyBrush[] {
  const [, pen, marker] = brushes;
  const isUsual =
    brushes.length === 3 &&
    pen?.brush_type === 'stroke' &&
    pen.thickness === 'L' &&
    marker?.brush_type === 'pen/marker' &&
    marker.thickness === 'L';
  const [color = '', other] = isDark ? [darkPen, lightPen] : [lightPen, darkPen];
  if (!isUsual || pen.color.toLowerCase() !== other) return brushes;
  return brushes.with(1, { ...pen, color });
}

export function followBoardTheme(store: Performing, isDark: boolean): void {
  const brushes = store.getState().quill.diyBrushList;
  const suited = withThemePen(brushes, isDark);
  if (suited === brushes) return;
  store.dispatch(actions.quill.setDiyBrushList(suited));
  void preferenceKeeper.save({ brushSets: [...suited] }, accountOf(store));
}
