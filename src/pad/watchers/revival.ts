import { guestSocketHandler, SocketStages, type SocketState } from '#core';
import { PatientLook } from './patient-look';

const isStopped = () => guestSocketHandler.stage === SocketStages.Stopped;

/**
 * The live session gives up on a service that is away. `look` finds out whether it is back, and then
 * begins anew.
 */
export function reviveSession(look: () => Promise<void>): () => void {
  let hasEnded = false;
  const looking = new PatientLook(async () => {
    if (isStopped()) await look();
    // It may have looked in vain, without any change of the session.
    if (!hasEnded && isStopped()) looking.later();
  });
  const onStateChanged = ({ stage, welcomed }: SocketState) => {
    if (welcomed) looking.end();
    else if (stage === SocketStages.Stopped) looking.later();
  };
  guestSocketHandler.on('state_changed', onStateChanged);
  if (isStopped()) looking.later();
  return () => {
    hasEnded = true;
    looking.end();
    guestSocketHandler.removeListener('state_changed', onStateChanged);
  };
}
