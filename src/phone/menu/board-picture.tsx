import Svg, { G, Rect } from 'react-native-svg';
import { Boat, Line, palettes } from '#common/drawings';

const { day } = palettes;

/** The picture of the application: a board with the beginning of a drawing. */
export const BoardPicture = ({ size }: { size: number }) => (
  <Svg aria-hidden width={size} height={size} viewBox="0 0 80 80">
    <Rect width={80} height={80} fill={day.sea} />
    <G transform="translate(-142 -470) scale(0.6)">
      <Boat colors={day} />
    </G>
    <Line d="M14 62q6-6 12 0t12 0t12 0t12 0" color={day.wave} width={3} />
  </Svg>
);
