import * as pb from '#protocol';
import { partsIn } from './parts-in';

/** All pictures that stand somewhere in a message, or in a list of messages. */
export const imagesIn = (value: unknown): pb.Image[] => partsIn(value, pb.Image);
