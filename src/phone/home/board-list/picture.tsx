import type { ReactNode } from 'react';
import Svg, { Path } from 'react-native-svg';
import { palettes } from '#common/drawings';

/** What is drawn for a notice lies on a patch of water. */
export const Picture = ({ children }: { children: ReactNode }) => (
  <Svg aria-hidden width={200} height={140} viewBox="0 0 200 140">
    <Path
      d="M14 84C4 52 34 22 66 28C92 2 140 6 156 34C188 36 200 72 184 98C176 128 134 132 110 122C78 136 24 128 14 84Z"
      fill={palettes.day.sea}
      opacity={0.5}
    />
    {children}
  </Svg>
);
