import { Avatar } from '../guests/avatar';
import type { AnnotationType } from './kinds';
import { type AnnotationPosition, createPosition } from './position';

/**
 * What a user pins on a page. Annotations are values of the state: whoever changes one
 * changes a clone and puts it in the old one's place.
 */
export abstract class AnnotationBase {
  abstract readonly type: AnnotationType;
  /** The service's identifier, or a local one for a sticker that was made on this device. */
  id = '';
  pageId = '';
  position: AnnotationPosition = createPosition();
  creator = new Avatar();
  createdAt = new Date();
  updateAt = new Date();
}
