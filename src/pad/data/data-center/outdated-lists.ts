import { useSyncExternalStore } from 'react';
import { type BoardSource, useActiveSource } from '#core';

/** Every source has channels of the same names. */
const keyOf = (source: BoardSource, name: string) => `${source} ${name}`;

/** Lists that the device alone answered last; one that is empty then says nothing. */
class OutdatedLists {
  private readonly keys = new Set<string>();
  private readonly listeners = new Set<() => void>();

  has(source: BoardSource, name: string): boolean {
    return this.keys.has(keyOf(source, name));
  }

  note(source: BoardSource, name: string, isOutdated: boolean): void {
    if (isOutdated === this.has(source, name)) return;
    if (isOutdated) this.keys.add(keyOf(source, name));
    else this.keys.delete(keyOf(source, name));
    for (const listener of this.listeners) listener();
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };
}

export const outdatedLists = new OutdatedLists();

/** Boards are listed under the identifier of their channel. */
export const folderListOf = (teamId = '') => `folders of ${teamId}`;
export const pageListOf = (boardId = '') => `pages of ${boardId}`;

/** Whether any of the lists is, at this source. */
export const useAreOutdated = (source: BoardSource, names: readonly string[]): boolean =>
  useSyncExternalStore(outdatedLists.subscribe, () =>
    names.some((name) => outdatedLists.has(source, name)),
  );

export const useIsOutdated = (name: string): boolean => useAreOutdated(useActiveSource(), [name]);
