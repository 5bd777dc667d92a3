import { useEffect } from 'react';

/** Says in the browser's title where the user is. Places that are hidden say nothing. */
export function usePageTitle(place: string | false): void {
  useEffect(() => {
    if (place) document.title = `${place} – Plim`;
  }, [place]);
}
