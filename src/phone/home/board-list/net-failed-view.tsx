import Svg, { Circle, Path } from 'react-native-svg';
import { Line, palettes } from '#common/drawings';
import { T } from '../../i18n';
import { Notice } from './notice';

const { day } = palettes;

/** Stands in for the boards until the service can be reached again. */
export const NetFailedView = () => (
  <Notice
    picture={<LostWaves />}
    title={T('Network', { id: 'BadNetwork' })}
    text={T('Network', { id: 'TryAgain' })}
    numberOfLines={4}
  />
);

const LostWaves = () => (
  <Svg aria-hidden width={200} height={140} viewBox="0 0 200 140">
    <Path
      d="M14 84C4 52 34 22 66 28C92 2 140 6 156 34C188 36 200 72 184 98C176 128 134 132 110 122C78 136 24 128 14 84Z"
      fill={day.sea}
      opacity={0.5}
    />
    <Line d="M58 60Q100 26 142 60M72 76Q100 54 128 76M86 92Q100 82 114 92" color={day.line} />
    <Circle cx={100} cy={106} r={5} fill={day.line} />
    <Line d="M56 108L146 32" color={day.maya} width={5} />
  </Svg>
);
