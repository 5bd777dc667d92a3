import { useSyncExternalStore } from 'react';
import { type BoardSource, useActiveSource } from '#core';

/** Every source has channels of the same names. */
const keyOf = (source: BoardSource, name: string) => `${source} ${name}`;

/** Lists that the device alone answered last; one that is empty then says nothing. */
class OutdatedLists {
  private readonly keys = new Set<string>();
  private readonly listeners = new Set<() => void>();
  /** The newest question about each list that has been answered. */
  private readonly answered = new Map<string, number>();
  private questions = 0;

  has(source: BoardSource, name: string): boolean {
    return this.keys.has(keyOf(source, name));
  }

  note(source: BoardSource, name: string, isOutdated: boolean): void {
    if (isOutdated === this.has(source, name)) return;
    if (isOutdated) this.keys.add(keyOf(source, name));
    else this.keys.delete(keyOf(source, name));
    for (const listener of this.listeners) listener();
  }

  /** Gives what is to hear whose answer it was. An older answer says nothing of what is shown since. */
  noteQuestion(source: BoardSource, name: string): (isFromSource: boolean) => void {
    this.questions += 1;
    const question = this.questions;
    const key = keyOf(source, name);
    return (isFromSource) => {
      if (question < (this.answered.get(key) ?? 0)) return;
      this.answered.set(key, question);
      this.note(source, name, !isFromSource);
    };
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
