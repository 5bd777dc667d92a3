import { useEffect, useEffectEvent } from 'react';
import type { EventSource } from '#native/lookup';

/** Listens to an event of the native side for as long as the view is there. */
export function useNativeEvent<Events, Name extends keyof Events & string>(
  source: EventSource<Events>,
  name: Name,
  listener: (event: Events[Name]) => void,
): void {
  const onEvent = useEffectEvent(listener);
  useEffect(() => {
    const subscription = source.addListener(name, (event) => onEvent(event));
    return () => subscription.remove();
  }, [source, name]);
}
