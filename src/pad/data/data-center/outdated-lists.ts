import { useSyncExternalStore } from 'react';

/** Lists that the device alone answered last; one that is empty then says nothing. */
class OutdatedLists {
  private readonly names = new Set<string>();
  private readonly listeners = new Set<() => void>();

  readonly has = (name: string): boolean => this.names.has(name);

  note(name: string, isOutdated: boolean): void {
    if (isOutdated === this.names.has(name)) return;
    if (isOutdated) this.names.add(name);
    else this.names.delete(name);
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

export const useIsOutdated = (name: string): boolean =>
  useSyncExternalStore(outdatedLists.subscribe, () => outdatedLists.has(name));
