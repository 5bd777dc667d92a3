import type { ReactNode } from 'react';
import { useIsHomeVisible } from '#core';
import { T } from '../i18n';
import { Dropdown, IconButton, space } from '../kit';
import { MoreDynamicSvg } from '../kit/icons';

interface ItemDropdownProps {
  /** Of the board or folder. */
  name: string;
  fill: string;
  /** Drawn when the menu opens, and worked out only then. */
  children: ReactNode;
}

/** The menu of one board or folder. */
export const ItemDropdown = ({ name, fill, children }: ItemDropdownProps) => (
  <Dropdown
    position="bottom-right"
    offset={below}
    effectFlag={useIsHomeVisible()}
    trigger={
      <IconButton
        Icon={MoreDynamicSvg}
        label={T('home-board-menu', { name })}
        fill={fill}
        width={20}
      />
    }
  >
    {children}
  </Dropdown>
);

const below = { x: 0, y: space.xxs };
