/*
 * Draws the picture for the top right corner, in the units of the 1024 square that the background
 * sets up. Sky lays down the ground, then the sun or the moon, then the cloud; what comes later
 * covers what came before.
 */
import { Path } from 'react-native-svg';
import { Line, type Palette } from '#common/drawings';
import { Pointer } from './pointer';

interface SkyProps {
  colors: Palette;
  isNight: boolean;
}

/** Maya draws a cloud beside the sun, or the moon. */
export function Sky({ colors, isNight }: SkyProps) {
  // The pointer comes last and lies on top. Its tip at 779, 210 is just beside the end of the
  // cloud's outline at 776, 208, as if it had drawn that line.
  return (
    <>
      <Path
        d="M600 0C640 70 720 60 770 130C810 190 790 250 870 290C930 320 980 300 1024 340V0Z"
        fill={colors.ground}
      />
      {isNight ? <Moon colors={colors} /> : <Sun colors={colors} />}
      <Path
        d="M724 188c-4-22 22-34 38-20c10-26 50-22 54 6c22-4 32 30 8 36h-86c-18 0-22-18-14-22"
        fill={colors.cloud}
      />
      <Line
        d="M834 200C850 186 836 160 814 164C808 136 768 134 758 160C740 148 716 162 720 182C700 184 702 208 720 208H776"
        color={colors.line}
      />
      <Pointer x={779} y={210} name="Maya" color={colors.maya} edge={colors.paper} />
    </>
  );
}

/**
 * The outline is set off from its filling: the disc is centred on 931, 206, the line and the rays
 * on 924, 200.
 */
const Sun = ({ colors }: Pick<SkyProps, 'colors'>) => (
  <>
    <Path d="M893 206a38 38 0 1 0 76 0a38 38 0 1 0-76 0" fill={colors.light} />
    <Line d="M886 200a38 38 0 1 0 76 0a38 38 0 1 0-76 1" color={colors.line} />
    <Line
      d="M924 142V128M980 200H994M966 243L976 253M882 243L872 253M868 200H854M882 158L872 148M966 158L976 148"
      color={colors.line}
    />
    <Line d="M622 158q13-15 25 0q13-14 25 1M680 124q9-11 18 0q9-10 18 1" color={colors.line} />
  </>
);

const Moon = ({ colors }: Pick<SkyProps, 'colors'>) => (
  <>
    <Path
      d="M930 164C900 172 890 206 908 230C926 252 962 250 976 224C946 232 918 204 930 164Z"
      fill={colors.light}
    />
    <Line
      d="M924 158C892 166 882 202 900 226C920 250 956 246 970 218C938 226 910 198 924 158Z"
      color={colors.line}
    />
    <Line
      d="M986 150V164M979 157H993M858 132V142M853 137H863M690 108V122M683 115H697M742 96V104M738 100H746M872 262V270M868 266H876"
      color={colors.light}
      width={3}
    />
  </>
);
