import { useEffect, useEffectEvent } from 'react';
import { Linking } from 'react-native';

/** Listens to the links that the system hands to the running application. */
export function useIncomingLinks(onLink: (link: string) => void): void {
  const handle = useEffectEvent(onLink);
  useEffect(() => {
    const subscription = Linking.addEventListener('url', ({ url }) => handle(url));
    return () => subscription.remove();
  }, []);
}
