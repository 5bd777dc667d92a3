import { useEffectFlag } from '../../accessors';
import { Dropdown, DropdownItem } from '../../kit';
import { MenuButton, type MenuButtonProps } from './menu-button';

interface DeletionMenuProps extends Omit<MenuButtonProps, 'onPress'> {
  text: string;
  onDelete: () => void;
}

/** The menu of what its author can only take away. It goes with that, and stays if that does. */
export function DeletionMenu({ text, onDelete, ...button }: DeletionMenuProps) {
  return (
    <Dropdown
      position="bottom-left"
      offset={BELOW}
      effectFlag={useEffectFlag()}
      trigger={<MenuButton {...button} />}
    >
      <DropdownItem
        textLabel={text}
        isDestructive
        onPress={() => {
          onDelete();
          return false;
        }}
      />
    </Dropdown>
  );
}

const BELOW = { x: 0, y: 4 };
