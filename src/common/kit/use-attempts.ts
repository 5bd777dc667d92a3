import { useState } from 'react';
import { inTurn } from '#core';

/**
 * Changes that show before the service has agreed. They lie over what is stored, which shows again
 * once all are answered. The owner, such as a board's identifier, tells their things from others'.
 */
export function useAttempts<Value>(owner: string) {
  const [open, setOpen] = useState<ReadonlyMap<string, { value: Value }>>(new Map());

  const shown = (thing: string, stored: Value): Value =>
    open.get(`${owner}/${thing}`)?.value ?? stored;

  /** Changes of one thing go out one after the other. The request also stores what it achieves. */
  const attempt = async (
    thing: string,
    value: Value,
    request: () => Promise<unknown>,
  ): Promise<void> => {
    const name = `${owner}/${thing}`;
    const own = { value };
    setOpen((known) => new Map(known).set(name, own));
    try {
      await inTurn(name, request);
    } finally {
      setOpen((known) =>
        known.get(name) === own ? new Map([...known].filter(([each]) => each !== name)) : known,
      );
    }
  };
  return { shown, attempt };
}
