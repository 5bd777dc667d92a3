import { Defs, G, LinearGradient, Path, Stop } from 'react-native-svg';
import { Boat, Lighthouse, Line, type Palette } from '#common/drawings';
import { Pointer } from './pointer';

/** Jonas draws the sea before a lighthouse. */
export const Coast = ({ colors }: { colors: Palette }) => (
  <G transform="translate(0 -44)">
    <Defs>
      <LinearGradient id="beam" x1="0" y1="0" x2="1" y2="0">
        <Stop offset="0" stopColor={colors.light} stopOpacity={0.6} />
        <Stop offset="1" stopColor={colors.light} stopOpacity={0} />
      </LinearGradient>
    </Defs>
    <Path
      d="M0 640C60 630 110 670 150 710C200 760 290 740 330 810C360 865 420 910 450 1070H0Z"
      fill={colors.ground}
    />
    <Path d="M136 680L392 620V740L136 700Z" fill="url(#beam)" />
    <Path
      d="M0 870C60 852 120 874 190 860C260 848 330 860 362 884C384 902 372 930 330 938C230 956 120 962 0 950Z"
      fill={colors.sea}
    />
    <Lighthouse colors={colors} />
    <Boat colors={colors} />
    <Line d="M20 898q13-12 26 0t26 0t26 0t26 0t26 0t26 0" color={colors.wave} />
    <Line d="M46 924q13-12 26 0t26 0t26 0t26 0t26 0t26 0t26 0" color={colors.wave} />
    <Pointer x={231} y={926} name="Jonas" color={colors.jonas} edge={colors.sea} />
  </G>
);
