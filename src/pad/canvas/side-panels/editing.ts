import { useMemo, useState } from 'react';
import { useIsActiveBoardEditable } from '../../accessors';
import type { PagePanelProps } from './panel-props';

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
 * A panel that was closed opens as if it had never been edited, and so does one that has left the whole
 * window: beside the canvas there is no room to select. Whoever may no longer change the board is done with
 * it, too. What is not there any more can't be selected: the service would refuse to do anything with the rest.
 */
export function useEditing(
  { isFull, isAllHidden }: Pick<PagePanelProps, 'isFull' | 'isAllHidden'>,
  there: ReadonlySet<string>,
): Editing {
  const [editMode, setEditMode] = useState<EditMode>('default');
  const [chosenIds, setSelectedIds] = useState<Selection | null>(null);
  const isEditable = useIsActiveBoardEditable();
  const situation = [isFull, isAllHidden, isEditable].join();
  const [former, setFormer] = useState(situation);
  if (former !== situation) {
    setFormer(situation);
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
