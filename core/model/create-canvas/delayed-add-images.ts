import type { LFile } from '../drives/drive';
import { delayedTaskType } from './tables';

/** Images that wait for their board to be made and opened. */
export class DelayedAddImages {
  readonly type = delayedTaskType.AddImages;
  readonly images: readonly LFile[];
  readonly imageArrangement: string;

  constructor(images: readonly LFile[], imageArrangement = 'kDefault') {
    this.images = images;
    this.imageArrangement = imageArrangement;
  }
}
