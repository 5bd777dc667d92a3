import {
  actions,
  type DiyBrush,
  defaultDarkDiyBrushList,
  defaultDiyBrushList,
  type Performing,
} from '#core';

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

/**
 * It isn't saved, as any device finds out for itself: the user may have arranged other brushes elsewhere,
 * which this one has not seen yet.
 */
export function followBoardTheme(store: Performing, isDark: boolean): void {
  const brushes = store.getState().quill.diyBrushList;
  const suited = withThemePen(brushes, isDark);
  if (suited !== brushes) store.dispatch(actions.quill.setDiyBrushList(suited));
}
