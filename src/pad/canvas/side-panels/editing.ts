import { useMemo, useState } from 'react';

/** What will be done with what is selected. */
export type SelectMode = 'delete' | 'skip' | 'unskip';

/** What a tap in a panel of pages or frames does. */
export type EditMode = 'default' | 'add' | SelectMode;

export type Selection = ReadonlySet<string>;

export interface Editing {
  editMode: EditMode;
  setEditMode(mode: EditMode): void;
  selectedIds: Selection | null;
  setSelectedIds(ids: Selection | null): void;
}

/**
 * A panel that was closed opens as if it had never been edited. What is not there any more can't be
 * selected: the service would refuse to do anything with the rest.
 */
export function useEditing(isAllHidden: boolean, there: ReadonlySet<string>): Editing {
  const [editMode, setEditMode] = useState<EditMode>('default');
  const [chosenIds, setSelectedIds] = useState<Selection | null>(null);
  const [wasHidden, setWasHidden] = useState(isAllHidden);
  if (wasHidden !== isAllHidden) {
    setWasHidden(isAllHidden);
    setEditMode('default');
    setSelectedIds(null);
  }
  const selectedIds = useMemo(
    () => chosenIds && new Set([...chosenIds].filter((id) => there.has(id))),
    [chosenIds, there],
  );
  return { editMode, setEditMode, selectedIds, setSelectedIds };
}

/** The selection with what was not in it, or without what was. */
export function toggled(ids: Selection | null, id: string): Selection {
  const others = new Set(ids);
  return others.delete(id) ? others : others.add(id);
}
