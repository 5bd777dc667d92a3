import type { ReactElement } from 'react';
import { uuidv4 } from '#core';

export interface ModalEntry {
  readonly key: string;
  readonly element: ReactElement;
}

/** How whoever showed a modal finds it again. */
export interface ModalBinding {
  readonly key: string;
  hide(): void;
  /** Draws something else in its place, if it is still there. */
  redraw(element: ReactElement): void;
}

export interface ModalRequest {
  /** An entry that is already on the stack under this key is replaced where it is. */
  key?: string;
  element: ReactElement;
  onBind?: (binding: ModalBinding) => void;
}

let entries: readonly ModalEntry[] = [];
let isShown = false;
const listeners = new Set<() => void>();

function change(next: readonly ModalEntry[]): void {
  entries = next;
  for (const listener of listeners) listener();
}

/** Everything that lies over the screens, in the order in which it was opened. */
export const modalStack = {
  entries: () => entries,

  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },

  /** From here on there is somebody who draws the stack; before, nothing can be put on it. */
  start(): () => void {
    isShown = true;
    return () => {
      isShown = false;
      change([]);
    };
  },
};

export function showModal({ key = uuidv4(), element, onBind }: ModalRequest): void {
  if (!isShown) return;
  const isOnStack = () => entries.some((entry) => entry.key === key);
  const redraw = (element: ReactElement) => {
    if (!isOnStack()) return;
    change(entries.map((entry) => (entry.key === key ? { key, element } : entry)));
  };
  onBind?.({ key, redraw, hide: () => change(entries.filter((entry) => entry.key !== key)) });
  if (isOnStack()) redraw(element);
  else change([...entries, { key, element }]);
}

/** Empties the stack at once; nothing moves and nobody is told. */
export function hideModals(): void {
  if (isShown) change([]);
}
