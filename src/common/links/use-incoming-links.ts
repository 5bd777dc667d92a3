import { useEffect, useEffectEvent } from 'react';
import { Linking } from 'react-native';

const listeners = new Set<(link: string) => void>();

/** Hands a link over as the system does, and tells whether anybody was there to take it. */
export function openLink(link: string): boolean {
  for (const listener of listeners) listener(link);
  return listeners.size > 0;
}

/** Listens to the links that the system hands to the running application. */
export function useIncomingLinks(onLink: (link: string) => void): void {
  const handle = useEffectEvent(onLink);
  useEffect(() => {
    const listener = (link: string) => handle(link);
    listeners.add(listener);
    const subscription = Linking.addEventListener('url', ({ url }) => handle(url));
    return () => {
      listeners.delete(listener);
      subscription.remove();
    };
  }, []);
}
