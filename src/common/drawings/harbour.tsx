import { Path } from 'react-native-svg';
import { Line } from './line';
import type { Palette } from './palette';

/** Stands on its rock at the left of the water. */
export const Lighthouse = ({ colors }: { colors: Palette }) => (
  <>
    <Path d="M36 874C44 840 70 830 92 828H156C184 830 206 848 214 874Z" fill={colors.rock} />
    <Path d="M100 830L110 704H146L156 830Z" fill={colors.wall} />
    <Path
      d="M106.5 752L149 746L151.5 778L104 786ZM102 808L154 800L156 830H100Z"
      fill={colors.red}
    />
    <Path d="M114 676H140V702H114Z" fill={colors.light} />
    <Line
      d="M96 828L106 704M152 828L142 704M100 704H148M110 702V676M138 702V676M104 676H144M106 675Q124 644 142 675M124 658V646"
      color={colors.line}
    />
    <Line
      d="M104 752L146 746M100 786L149 778M30 872C38 838 64 828 88 828H156C184 830 204 846 210 872"
      color={colors.line}
    />
  </>
);

/** Sails on the same water, right of the lighthouse. */
export const Boat = ({ colors }: { colors: Palette }) => (
  <>
    <Path d="M276 866L296 806V866ZM302 866V820L328 866Z" fill={colors.red} />
    <Line
      d="M292 866V798L268 860H292M298 814L324 860H298M258 870H332Q322 890 306 890H282Q266 890 258 870Z"
      color={colors.line}
    />
  </>
);
