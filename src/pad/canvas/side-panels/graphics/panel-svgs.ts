import type { ElementPath, ElementTemplate } from '#native/views/collection';
import { fixedColors, uiColors } from '../../../kit';

/** An icon as an element of a native list. It is drawn in the units of its own box. */
export interface PanelSvg extends ElementTemplate {
  readonly type: 'svg';
  readonly svg: readonly ElementPath[];
}

const dark = uiColors.gray1;

const icon = (...svg: ElementPath[]): PanelSvg => ({
  type: 'svg',
  pointerEvents: 'none',
  dimension: { centerX: 0, centerY: 0, width: 40, height: 40 },
  style: { scale: { x: 0.8, y: 0.8 } },
  svg,
});
const narrowIcon = (...svg: ElementPath[]): PanelSvg => ({
  ...icon(...svg),
  dimension: { centerX: 0, centerY: 0, width: 30, height: 40 },
});

const disc = (radius: number, x = 20) =>
  `M${x - radius} 20a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0z`;
const box = (x: number, y: number, width: number, height = width) =>
  `M${x} ${y}h${width}v${height}h${-width}z`;

const checkMark = { path: 'M14.5 20.4l1.5-1.5 2.8 2.8 5.2-6 1.6 1.3-6.7 7.7z', fill: '#FFF' };

export const addSvg = icon(
  { path: disc(17), fill: uiColors.gray5 },
  { path: 'M14 19h5v-5h2v5h5v2h-5v5h-2v-5h-5z', fill: uiColors.gray2 },
);
export const selectSvg = icon({ path: disc(10) + disc(8), fill: dark, fillRule: 'evenodd' });
export const selectedSvg = icon({ path: disc(10), fill: fixedColors.destructive }, checkMark);
export const selectedBlueSvg = icon({ path: disc(10), fill: fixedColors.application }, checkMark);
export const menuSvg = icon({
  path: [12.5, 18.5, 24.5].map((y) => box(18.5, y, 3)).join(''),
  fill: dark,
});
export const shownSvg = icon({
  path:
    'M9 20c2.2-4.5 6.2-7.5 11-7.5s8.8 3 11 7.5c-2.2 4.5-6.2 7.5-11 7.5s-8.8-3-11-7.5z' +
    'M11.1 20c1.9 3.5 5.1 5.7 8.9 5.7s7-2.2 8.9-5.7c-1.9-3.5-5.1-5.7-8.9-5.7s-7 2.2-8.9 5.7z' +
    disc(4) +
    disc(2.2),
  fill: dark,
  fillRule: 'evenodd',
});
export const hiddenSvg = icon({
  path:
    'M8 15.9l1.7-.9c2.3 3.6 6 5.6 10.3 5.6s8-2 10.3-5.6l1.7.9c-2.7 4.3-7 6.7-12 6.7s-9.3-2.4-12-6.7z' +
    'M19 22h2v3.5h-2zM13.6 20.8l1.8.9-1.6 3.2-1.8-.9zM26.4 20.8l-1.8.9 1.6 3.2 1.8-.9z',
  fill: dark,
});
export const lockSvg = icon({
  path:
    'M14 18h12a1.5 1.5 0 0 1 1.5 1.5v8.25a1.5 1.5 0 0 1-1.5 1.5h-12a1.5 1.5 0 0 1-1.5-1.5v-8.25a1.5 1.5 0 0 1 1.5-1.5z' +
    'M15 18v-2.25a5 5 0 0 1 10 0v2.25h-2v-2.25a3 3 0 0 0-6 0v2.25z' +
    box(19, 21.5, 2, 4),
  fill: dark,
  fillRule: 'evenodd',
});
/** Stands in a corner of what it marks. */
export const frameSvg: PanelSvg = {
  ...icon(
    { path: box(0, 0, 40), fill: dark },
    {
      path:
        'M11 11h6v2h-4v4h-2zM11 23h2v4h4v2h-6zM23 11h6v6h-2v-4h-4z' +
        box(18, 20, 11, 9) +
        box(20, 22, 7, 5),
      fill: dark,
      fillRule: 'evenodd',
    },
  ),
  dimension: { left: -8, top: -8, width: 40, height: 40 },
  style: { scale: { x: 0.6, y: 0.6 } },
};

const SQUARE = 8;
const [COLUMNS, ROWS] = [14, 9];
const odd = Array.from({ length: COLUMNS * ROWS }, (_, index) => [
  index % COLUMNS,
  Math.floor(index / COLUMNS),
]).filter(([column = 0, row = 0]) => (column + row) % 2 === 1);

/** The ground of what can be seen through. */
export const checkerboardSvg: PanelSvg = {
  type: 'svg',
  pointerEvents: 'none',
  dimension: { left: 0, top: 0, width: COLUMNS * SQUARE, height: ROWS * SQUARE },
  svg: [
    {
      path:
        box(0, 0, COLUMNS * SQUARE, ROWS * SQUARE) +
        odd.map(([column = 0, row = 0]) => box(column * SQUARE, row * SQUARE, SQUARE)).join(''),
      fill: '#F00',
      fillRule: 'evenodd',
    },
  ],
};
export const arrowDownSvg = narrowIcon({
  path: 'M8.5 17.25l1-1 5.5 5.5 5.5-5.5 1 1-6.5 6.5z',
  fill: dark,
});
export const infoSvg = narrowIcon(
  { path: box(14, 16, 2) + box(14, 19, 2, 5), fill: dark },
  { path: disc(8, 15) + disc(6.4, 15), fill: dark, fillRule: 'evenodd' },
);
