const steps: Readonly<Record<string, number>> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
};

/** Where a key leads from the one of these items that has the focus; after the last comes the first. */
export function itemAfterKey<Item extends Element>(
  { key, ctrlKey, metaKey, altKey }: KeyboardEvent,
  items: readonly Item[],
): Item | undefined {
  const at = items.findIndex((item) => item.matches(':focus'));
  if (at < 0 || ctrlKey || metaKey || altKey) return undefined;
  if (key === 'Home') return items.at(0);
  if (key === 'End') return items.at(-1);
  const step = steps[key];
  return step ? items.at((at + step) % items.length) : undefined;
}
