import { useEffect, useState } from 'react';

/** Whether a status is still to be shown. One with a time is, until that many milliseconds are over. */
export function useIsNews(status: string, time?: number): boolean {
  const [oldStatus, setOldStatus] = useState<string>();
  useEffect(() => {
    if (time === undefined) return;
    const timer = setTimeout(() => setOldStatus(status), time);
    return () => {
      clearTimeout(timer);
      setOldStatus(undefined);
    };
  }, [status, time]);
  return status !== oldStatus;
}
