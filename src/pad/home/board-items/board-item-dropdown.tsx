import { type BoardInfo, useIsHomeVisible } from '#core';
import {
  type BoardAction,
  type BoardActionId,
  boardActions,
  getBoardActionText,
  useBoardActions,
  useRunBoardAction,
} from '../../boards/actions/board-actions';
import { T } from '../../i18n';
import { Dropdown, IconButton, space, useAppThemeDesign } from '../../kit';
import { MoreDynamicSvg } from '../../kit/icons';
import { MenuGroups } from '../menu-groups';

/** The menu of one board. What it offers is worked out when it opens. */
export function BoardItemDropdown({ board }: { board: BoardInfo }) {
  const { themeColors } = useAppThemeDesign();
  return (
    <Dropdown
      position="bottom-right"
      offset={below}
      effectFlag={useIsHomeVisible()}
      trigger={
        <IconButton
          Icon={MoreDynamicSvg}
          label={T('home-board-menu', { name: board.boardName || T('default-untitled') })}
          fill={themeColors.fill_2}
          width={20}
        />
      }
    >
      <BoardMenu board={board} />
    </Dropdown>
  );
}

const below = { x: 0, y: space.xxs };

const actionOf = (id: BoardActionId): BoardAction => boardActions[id];

interface BoardMenuProps {
  board: BoardInfo;
  onRequestClose?: () => void;
}

function BoardMenu({ board, onRequestClose }: BoardMenuProps) {
  const run = useRunBoardAction();
  return (
    <MenuGroups
      groups={useBoardActions(board)}
      label={getBoardActionText}
      iconOf={(id) => actionOf(id).Icon}
      isDestructive={(id) => actionOf(id).isDestructive === true}
      onChoose={(id) => run(id, board)}
      onRequestClose={onRequestClose}
    />
  );
}
