import type * as pb from '#protocol';
import type { GuestSocketProps } from '../session/guest-socket-props';

/** Whether a user event is for the signed-in user, as it also is when it names nobody. */
export function isForUser({ userId }: GuestSocketProps, envelope: pb.PlimMessage): boolean {
  const addressee = envelope.getUserEvent()?.getUserId();
  return !addressee || addressee === userId;
}
