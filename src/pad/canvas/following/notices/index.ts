import { useAudience } from './audience';
import { useCalls } from './calls';
import { useFollowers } from './followers';
import { useReturning } from './returning';

/**
 * Answers what others tell about following. It draws nothing, so that it goes on where there is no
 * room for avatars: nobody may be left on a canvas that somebody else has locked.
 */
export function FollowingWork(): null {
  useReturning();
  useFollowers();
  useCalls();
  useAudience();
  return null;
}
