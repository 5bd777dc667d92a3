import { useEffect, useRef, useState } from 'react';
import { T } from '../../../i18n';
import { showToast } from '../../../kit';
import type { LinkSharing } from './link-access';

const isSame = (one: LinkSharing, other: LinkSharing) =>
  one.access === other.access && one.permission === other.permission;

/**
 * Shows each change at once, and asks the service for one after the other. A refusal brings back what
 * was accepted last, unless the user has gone on to something else meanwhile.
 */
export function useLinkSharing(
  stored: LinkSharing,
  ask: (sharing: LinkSharing, before: LinkSharing) => Promise<boolean>,
) {
  const [shown, setShown] = useState(stored);
  const accepted = useRef(stored);
  const waiting = useRef(0);
  const last = useRef(Promise.resolve());
  const { access, permission } = stored;

  useEffect(() => {
    // What the record says while a change is on its way may be that change itself.
    if (waiting.current > 0) return;
    accepted.current = { access, permission };
    setShown(accepted.current);
  }, [access, permission]);

  const change = (sharing: LinkSharing) => {
    setShown(sharing);
    waiting.current += 1;
    last.current = last.current.then(async () => {
      const isDone = isSame(sharing, accepted.current) || (await ask(sharing, accepted.current));
      waiting.current -= 1;
      if (isDone) accepted.current = sharing;
      else showToast(T('share-modal-update-failed'));
      if (waiting.current === 0) setShown(accepted.current);
    });
  };
  return [shown, change] as const;
}
