/*
 * Draws groups of ids as dropdown items with lines between them. It knows nothing of what an id
 * means: labels, icons, marks and the effect of a choice come from the caller's functions.
 */
import { Fragment } from 'react';
import { DropdownItem, DropdownLine } from '../kit';
import type { IconView } from '../kit/icons';

interface MenuGroupsProps<Id extends string> {
  /** Between groups there is a line; empty ones leave none. */
  groups: readonly (readonly Id[])[];
  label: (id: Id) => string;
  onChoose: (id: Id) => void;
  iconOf?: (id: Id) => IconView;
  isActive?: (id: Id) => boolean;
  isDestructive?: (id: Id) => boolean;
}

/** What a menu offers. Choosing anything closes the menu. */
export function MenuGroups<Id extends string>({
  groups,
  label,
  onChoose,
  iconOf,
  isActive,
  isDestructive,
}: MenuGroupsProps<Id>) {
  // Filtering first makes index count drawn groups only: [[], ['a'], ['b']] gives a, a line, b. It
  // also ensures that the first id exists as key, which must differ between groups.
  return groups
    .filter((ids) => ids.length > 0)
    .map((ids, index) => (
      <Fragment key={ids[0]}>
        {index > 0 && <DropdownLine />}
        {ids.map((id) => (
          <DropdownItem
            key={id}
            id={id}
            textLabel={label(id)}
            IconType={iconOf?.(id)}
            isActive={isActive?.(id)}
            isDestructive={isDestructive?.(id)}
            onChoose={() => onChoose(id)}
          />
        ))}
      </Fragment>
    ));
}
