/*
 * Fills the shared notice with a drawing and two translated texts for when the network fails. The
 * strokes of the drawing use the coordinates of the 200 by 140 box that the picture frame sets up.
 */
import { Circle } from 'react-native-svg';
import { Line, palettes } from '#common/drawings';
import { T } from '../../i18n';
import { Notice } from './notice';
import { Picture } from './picture';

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
  <Picture>
    <Line d="M58 60Q100 26 142 60M72 76Q100 54 128 76M86 92Q100 82 114 92" color={day.line} />
    <Circle cx={100} cy={106} r={5} fill={day.line} />
    <Line d="M56 108L146 32" color={day.maya} width={5} />
  </Picture>
);
