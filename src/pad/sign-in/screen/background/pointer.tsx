import { G, Path, Rect } from 'react-native-svg';
import { setLetters, WHITE } from '../../../kit';

interface PointerProps {
  x: number;
  y: number;
  name: string;
  color: string;
  /** Keeps the pointer apart from what lies under it. */
  edge: string;
}

const LETTER_SIZE = 0.15;

/** Somebody who is drawing, as others see them on a board. */
export function Pointer({ x, y, name, color, edge }: PointerProps) {
  const { placed, width } = setLetters(name);
  return (
    <G transform={`translate(${x} ${y})`}>
      <Path
        d="M0 0L6.5 22L11.5 13L21.5 10Z"
        fill={color}
        stroke={edge}
        strokeWidth={2}
        strokeLinejoin="round"
      />
      <Rect x={16} y={20} width={width * LETTER_SIZE + 20} height={24} rx={12} fill={color} />
      <G
        transform={`translate(26 37) scale(${LETTER_SIZE})`}
        fill="none"
        stroke={WHITE}
        strokeWidth={12}
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        {placed}
      </G>
    </G>
  );
}
