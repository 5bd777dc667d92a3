import Svg, { Path, Rect } from 'react-native-svg';
import { Line, palettes } from '#common/drawings';

const { day } = palettes;

/** Stands where a board's picture is still missing: a sheet that somebody has begun to draw on. */
export const BoardPlaceholder = () => (
  <Svg width="100%" height="100%" viewBox="0 0 320 180" preserveAspectRatio="xMidYMid slice">
    <Rect width={320} height={180} fill={day.ground} />
    <Path
      d="M0 138C50 126 96 148 150 138C210 126 262 146 320 134V180H0Z"
      fill={day.sea}
      opacity={0.7}
    />
    <Line
      d="M112 104C124 84 142 84 150 98C158 112 176 110 184 92C190 80 202 78 210 86"
      color={day.rock}
      width={5}
    />
  </Svg>
);
