/*
 * Takes a frame through a reshape: the centre follows the whole matrix, the sides only its scale.
 */
import { matrixOf, moved, type Reshape } from '#drawing';
import type { Frame } from '../frame';

export const reshapedFrame = (frame: Frame, reshape: Reshape): Frame => ({
  centre: moved(matrixOf(reshape), frame.centre),
  width: frame.width * reshape.scale,
  height: frame.height * reshape.scale,
  angle: frame.angle + reshape.turn,
});
