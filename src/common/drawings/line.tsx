/*
 * Draws one unfilled path with rounded ends and corners, four units wide unless told otherwise.
 */
import { Path } from 'react-native-svg';

interface LineProps {
  d: string;
  color: string;
  width?: number;
}

/** A stroke of a round marker. */
export const Line = ({ d, color, width = 4 }: LineProps) => (
  <Path
    d={d}
    fill="none"
    stroke={color}
    strokeWidth={width}
    strokeLinecap="round"
    strokeLinejoin="round"
  />
);
