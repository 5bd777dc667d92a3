import { type RefObject, useEffect, useRef } from 'react';
import type { View } from 'react-native';
import type { NetDrive } from '#core';

/** What can be dragged onto something else, by the names of its kinds. */
interface DropItems {
  'NetDrive.RFile': { readonly rfile: NetDrive.RFile };
}
type Kind = keyof DropItems;

interface DropTarget {
  accept: Kind;
  /** Where targets lie over each other, the highest gets the item. */
  z: number;
  /** The answer goes back to where the item came from. */
  drop: (item: DropItems[Kind]) => unknown;
}

const targets = new Map<RefObject<View | null>, DropTarget>();

/** Lets items be dropped on the view that gets the `ref`. */
export function useDropTarget(target: DropTarget): { ref: RefObject<View | null> } {
  const ref = useRef<View>(null);
  useEffect(() => {
    targets.set(ref, target);
    return () => void targets.delete(ref);
  });
  return { ref };
}

interface Place {
  readonly x: number;
  readonly y: number;
}

/** For whatever is dragged: lets go of an item at a place in the window. */
export async function dropItem(kind: Kind, item: DropItems[Kind], place: Place): Promise<unknown> {
  const highestFirst = [...targets].sort(([, one], [, other]) => other.z - one.z);
  for (const [{ current }, { accept, drop }] of highestFirst) {
    if (accept === kind && current && (await covers(current, place))) return drop(item);
  }
  return undefined;
}

const covers = (view: View, { x, y }: Place) =>
  new Promise<boolean>((resolve) =>
    view.measureInWindow((left, top, width, height) =>
      resolve(x >= left && x <= left + width && y >= top && y <= top + height),
    ),
  );
