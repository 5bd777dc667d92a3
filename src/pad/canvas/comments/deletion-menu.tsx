import { useState } from 'react';
import { useEffectFlag } from '../../accessors';
import { Dropdown, DropdownItem } from '../../kit';
import { MenuButton, type MenuButtonProps } from './menu-button';

interface DeletionMenuProps extends Omit<MenuButtonProps, 'onPress'> {
  text: string;
  /** Calls back when it has an answer. */
  onDelete: (onAnswer: () => void) => void;
}

/** The menu of what its author can only take away. It goes with that, and stays if that does. */
export function DeletionMenu({ text, onDelete, ...button }: DeletionMenuProps) {
  const [isDeleting, setDeleting] = useState(false);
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
        isDisabled={isDeleting}
        onPress={() => {
          setDeleting(true);
          onDelete(() => setDeleting(false));
          return false;
        }}
      />
    </Dropdown>
  );
}

const BELOW = { x: 0, y: 4 };
