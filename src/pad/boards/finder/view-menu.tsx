/*
 * Shows a dropdown with the layouts and the fields to sort by. It keeps no layout or order of its
 * own: the current ones come in as props, and each choice goes back through onListMode or onOrder.
 * The marks in the menu move once the owner passes the new values in.
 */
import { StyleSheet } from 'react-native';
import type { NetFileField } from '#core';
import { T } from '../../i18n';
import {
  Dropdown,
  DropdownItem,
  DropdownLine,
  fixedColors,
  IconButton,
  space,
  useAppThemeDesign,
} from '../../kit';
import { DirectionUpSvg, GridSvg, ListSvg, SortDynamicSvg } from '../../kit/icons';
import type { ListMode } from './file-item';

export interface ListOrder {
  field: NetFileField;
  isDescending: boolean;
}

interface ViewMenuProps {
  listMode: ListMode;
  onListMode: (mode: ListMode) => void;
  order: ListOrder;
  onOrder: (order: ListOrder) => void;
  /** Whether the entries were shared by others at some time. */
  isShared: boolean;
}

const layouts = [
  { id: 'Grid', Icon: GridSvg },
  { id: 'List', Icon: ListSvg },
] as const;

/**
 * The ids name the texts, while the fields are what the order is made of. The last one is offered
 * only when isShared is set.
 */
const fields = [
  { field: 'name', id: 'Name' },
  { field: 'lastModifiedAt', id: 'LastModified' },
  { field: 'sharedAt', id: 'SharedAt' },
] as const;

/** How the entries of a drive are laid out and ordered. */
export function ViewMenu({ listMode, onListMode, order, onOrder, isShared }: ViewMenuProps) {
  const { themeStyles } = useAppThemeDesign();
  // Choosing the current field turns its direction, and another field starts ascending. From name
  // ascending, name gives name descending, and lastModifiedAt gives lastModifiedAt ascending.
  const sortBy = (field: NetFileField) =>
    onOrder({ field, isDescending: field === order.field && !order.isDescending });
  return (
    <Dropdown
      position="bottom-left"
      offset={BELOW}
      containerStyle={[themeStyles.dropdown, styles.menu]}
      trigger={<IconButton Icon={SortDynamicSvg} label={T('file-finder', { id: 'view-menu' })} />}
    >
      {layouts.map(({ id, Icon }) => (
        <DropdownItem
          key={id}
          textLabel={T('modal-import', { id })}
          IconType={Icon}
          isActive={id === listMode}
          onChoose={() => onListMode(id)}
        />
      ))}
      <DropdownLine />
      {fields
        .filter(({ field }) => field !== 'sharedAt' || isShared)
        .map(({ field, id }) => (
          <DropdownItem
            key={id}
            textLabel={T('modal-import', { id })}
            onChoose={() => sortBy(field)}
            rightNode={
              field === order.field && (
                <DirectionUpSvg
                  fill={fixedColors.onDark}
                  width={18}
                  style={order.isDescending && styles.turned}
                />
              )
            }
          />
        ))}
    </Dropdown>
  );
}

/**
 * Stands below the component that uses it, which works because it is read when the menu renders,
 * after the module has loaded.
 */
const BELOW = { x: 0, y: space.xs };

const styles = StyleSheet.create({
  menu: { width: 192 },
  turned: { transform: [{ rotate: '180deg' }] },
});
