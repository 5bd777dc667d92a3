import { Message } from './message';

/** Whether two messages, or values of their fields, say the same. */
export function isSame(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (typeof a !== 'object' || typeof b !== 'object') return false;
  if (a instanceof Message && b instanceof Message) {
    return a.schema === b.schema && isSame(a.values, b.values);
  }
  if (!isList(a) || !isList(b) || a.length !== b.length) return false;
  for (let at = 0; at < a.length; at += 1) {
    // Most values are plain: to go into each takes several times as long.
    if (a[at] !== b[at] && !isSame(a[at], b[at])) return false;
  }
  return true;
}

const isList = (value: unknown): value is ArrayLike<unknown> =>
  Array.isArray(value) || value instanceof Uint8Array;

/**
 * A message in which just those fields are changed that differ between the other two, each to what
 * it is in the second one.
 */
export function changeAlike<T extends Message>(message: T, from: T, to: T): T {
  const changed = message.clone();
  to.values.forEach((wanted, slot) => {
    const former = from.values[slot];
    if (isSame(former, wanted)) return;
    const present = message.values[slot];
    const isPart = former instanceof Message && wanted instanceof Message;
    if (!isPart || former.schema !== wanted.schema) changed.values[slot] = wanted;
    // Something of another kind may have taken its place, which has no such fields.
    else if (present instanceof Message && present.schema === former.schema) {
      changed.values[slot] = changeAlike(present, former, wanted);
    }
  });
  return changed;
}
