import { useEffect, useEffectEvent } from 'react';
import { type BusEvents, EventBus } from '#core';

/** Listens to an event of the bus for as long as the view is there. */
export function useBusEvent<Name extends keyof BusEvents>(
  name: Name,
  listener: Parameters<typeof EventBus.default.addListener<Name>>[1],
): void {
  const onEvent = useEffectEvent(listener);
  useEffect(() => {
    const listen: typeof listener = (...values) => onEvent(...values);
    EventBus.default.addListener(name, listen);
    return () => EventBus.default.removeListener(name, listen);
  }, [name]);
}
