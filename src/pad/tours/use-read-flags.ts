import { useCallback, useEffect, useState } from 'react';
import { StorageManager } from '../data/settings';
import type { TipTypes } from './tip-types';

type Flags = Readonly<Record<string, boolean>>;

export interface ReadFlags {
  /** All flags become known at once: a question must not come up before its tour's flag is there. */
  readonly isLoaded: boolean;
  /** Everything is, until it is known. */
  isRead(type: TipTypes): boolean;
  markRead(types: readonly TipTypes[]): void;
  /** For this run only. */
  forget(types: readonly TipTypes[]): void;
}

const all = (types: readonly TipTypes[], isRead: boolean): Flags =>
  Object.fromEntries(types.map((type) => [type, isRead]));

/** Which tours and questions are done on this device. */
export function useReadFlags(): ReadFlags {
  const [flags, setFlags] = useState<Flags>();
  useEffect(() => {
    // What was done while they were being read counts.
    StorageManager.getAppTipRead().then((stored) => setFlags((done) => ({ ...stored, ...done })));
  }, []);
  const markRead = useCallback((types: readonly TipTypes[]) => {
    setFlags((known) => ({ ...known, ...all(types, true) }));
    StorageManager.saveAppTipRead(types, true);
  }, []);
  const forget = useCallback(
    (types: readonly TipTypes[]) => setFlags((known) => ({ ...known, ...all(types, false) })),
    [],
  );
  return {
    isLoaded: flags !== undefined,
    isRead: (type) => !flags || flags[type] === true,
    markRead,
    forget,
  };
}
