/*
 * Puts the actions of a board into a menu behind a button that carries the board's name. The menu
 * works with identifiers: text, icon and warning look are found by them, and the chosen one is run
 * together with the board.
 */
import { useEffect } from 'react';
import { type BoardInfo, useFolderUsersUpdater } from '#core';
import {
  type BoardAction,
  type BoardActionId,
  boardActions,
  getBoardActionText,
  useBoardActions,
  useRunBoardAction,
} from '../../boards/actions/board-actions';
import { T } from '../../i18n';
import { useAppThemeDesign } from '../../kit';
import { ItemDropdown } from '../item-dropdown';
import { MenuGroups } from '../menu-groups';

export function BoardItemDropdown({ board }: { board: BoardInfo }) {
  const { themeColors } = useAppThemeDesign();
  return (
    <ItemDropdown name={board.boardName || T('default-untitled')} fill={themeColors.fill_2}>
      <BoardMenu board={board} />
    </ItemDropdown>
  );
}

const actionOf = (id: BoardActionId): BoardAction => boardActions[id];

function BoardMenu({ board }: { board: BoardInfo }) {
  // These hooks sit in a component of their own, so they run only once the dropdown mounts its
  // content.
  const run = useRunBoardAction();
  // They may lose sight of it by what is chosen here, which is asked about then.
  const listPeople = useFolderUsersUpdater(board.folderId ?? '');
  // The function is itself the effect, so it runs on mounting and again whenever the hook returns
  // another one.
  useEffect(listPeople, [listPeople]);
  return (
    <MenuGroups
      groups={useBoardActions(board)}
      label={getBoardActionText}
      iconOf={(id) => actionOf(id).Icon}
      isDestructive={(id) => actionOf(id).isDestructive === true}
      onChoose={(id) => run(id, board)}
    />
  );
}
