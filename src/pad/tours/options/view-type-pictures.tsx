/*
 * Draws two small pictures of the home from plain rectangles, one as a grid and one as rows. Both
 * walk through the same list of colours and compute each board's place from its index, within a
 * drawing area of 140 by 112.
 */
import Svg, { Rect } from 'react-native-svg';
import { fixedColors, uiColors, WHITE } from '../../kit';

/** In a narrow window they become smaller as a whole. */
const SIZE = {
  width: 140,
  height: 112,
  viewBox: '0 0 140 112',
  style: { maxWidth: '100%' },
} as const;
const PICTURES = [uiColors.blue3, fixedColors.star, uiColors.green, uiColors.blue2];
const line = uiColors.gray4;

/** The boards of the home as a grid of cards. */
export const GridPicture = () => (
  <Svg {...SIZE}>
    {PICTURES.map((color, place) => {
      // Two columns 74 apart and two rows 60 apart. Place 3 gives 74 and 60, and its card of 66 by
      // 52 ends exactly at 140 and 112.
      const [x, y] = [(place % 2) * 74, Math.floor(place / 2) * 60];
      return [
        <Rect key={`${color} card`} x={x} y={y} width={66} height={52} rx={3} fill={WHITE} />,
        <Rect key={color} x={x + 10} y={y + 9} width={26} height={14} rx={2} fill={color} />,
        <Rect
          key={`${color} name`}
          x={x + 8}
          y={y + 40}
          width={36}
          height={4}
          rx={2}
          fill={line}
        />,
      ];
    })}
  </Svg>
);

/** The boards of the home as a list. */
export const ListPicture = () => (
  <Svg {...SIZE}>
    {PICTURES.map((color, place) => {
      // Rows of 24 with a gap of 5. The last one starts at 87 and ends at 111, just inside the
      // picture; a fifth would not fit.
      const y = place * 29;
      return [
        <Rect key={`${color} row`} x={0} y={y} width={140} height={24} rx={3} fill={WHITE} />,
        <Rect key={color} x={6} y={y + 6} width={18} height={12} rx={2} fill={color} />,
        <Rect key={`${color} name`} x={32} y={y + 10} width={46} height={4} rx={2} fill={line} />,
        <Rect key={`${color} time`} x={108} y={y + 10} width={24} height={4} rx={2} fill={line} />,
      ];
    })}
  </Svg>
);
