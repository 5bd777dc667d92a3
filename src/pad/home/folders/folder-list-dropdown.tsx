/*
 * Draws the title above the folder list, with the number of folders in it, and a menu that sets
 * their order or opens the modal for a new folder. The ids of the sort entries are the sort types
 * themselves, so a chosen one is passed on without translation.
 */
import {
  actions,
  SortTypes,
  useAppDispatch,
  useFolderSort,
  useIsActiveWorkspaceWritable,
  useSetFolderSort,
  useSortedFolderIds,
} from '#core';
import { T } from '../../i18n';
import { TitleMenu } from '../header/title-menu';
import { MenuGroups } from '../menu-groups';

export const FolderListDropdownIds = {
  NEW_FOLDER: 'newFolder',
  SORT_A2Z: SortTypes.A2Z,
  SORT_Z2A: SortTypes.Z2A,
  SORT_LAST_MODIFIED_FIRST: SortTypes.LASTMODIFIED,
} as const;
type FolderListMenuId = (typeof FolderListDropdownIds)[keyof typeof FolderListDropdownIds];

/**
 * Typed as menu ids, so that it can stand in one array of groups with the entry for a new folder.
 */
const sorts: FolderListMenuId[] = [SortTypes.A2Z, SortTypes.Z2A, SortTypes.LASTMODIFIED];

/** Counts the folders, and offers their order. */
export function FolderListDropdown() {
  const count = useSortedFolderIds().length;
  const { id: sort } = useFolderSort();
  const setSort = useSetFolderSort();
  const isWritable = useIsActiveWorkspaceWritable();
  const dispatch = useAppDispatch();
  return (
    <TitleMenu title={T('home-folder-all-folder', { count })}>
      <MenuGroups
        groups={[sorts, isWritable ? [FolderListDropdownIds.NEW_FOLDER] : []]}
        label={(id) => T('home-folder-list-dropdown-item', { id })}
        isActive={(id) => id === sort}
        onChoose={(id) => {
          // The comparison also narrows the type: what reaches the else branch can only be a sort
          // type.
          if (id === 'newFolder') dispatch(actions.ui.setNameFolderModal(true, { type: 'create' }));
          else setSort(id);
        }}
      />
    </TitleMenu>
  );
}
