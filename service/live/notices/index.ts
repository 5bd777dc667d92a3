/*
 * Merges the handlers of all areas into one table, from which announce picks by the kind of
 * change.
 */
import type { Change } from '../../changes';
import type { Live } from '../live';
import { annotationNotices } from './annotations';
import { boardNotices } from './boards';
import { folderNotices } from './folders';
import { pageNotices } from './pages';
import { peopleNotices } from './people';

/** What each change of the records makes others see. */
export type Notices = {
  /**
   * A kind without a handler fails to compile, and each handler receives its own change type.
   */
  readonly [Kind in Change['kind']]: (live: Live, change: Extract<Change, { kind: Kind }>) => void;
};

const notices: Notices = {
  ...annotationNotices,
  ...boardNotices,
  ...folderNotices,
  ...pageNotices,
  ...peopleNotices,
};

export function announce<Kind extends Change['kind']>(
  live: Live,
  change: Extract<Change, { kind: Kind }>,
): void {
  notices[change.kind as Kind](live, change);
}
