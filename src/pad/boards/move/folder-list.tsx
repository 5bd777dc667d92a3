/*
 * Lists the folders of the active team as radio rows and reports a press through select. The
 * choice itself lives with the parent, which passes it back as selectedId. A row gets just an id
 * and looks up the folder in the store, so it follows changes of that folder by itself. It also
 * asks for the users of the folder, whose names make up its second line.
 */
import { useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import {
  isFolderChannel,
  useActiveTeamFolderIds,
  useChannelById,
  useFolderUsersUpdater,
} from '#core';
import { useAuthState } from '../../accessors';
import { T } from '../../i18n';
import {
  ChoiceGroup,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { FolderDynamicSvg, RadioOnSvg, RadioSvg, SharedFolderDynamicSvg } from '../../kit/icons';

interface FolderListProps {
  /**
   * An id that is in no row leaves them all unticked.
   */
  selectedId: string;
  select: (folderId: string) => void;
}

/** The folders of the active team, of which one can be chosen. */
export const FolderList = ({ selectedId, select }: FolderListProps) => (
  <ChoiceGroup role="radiogroup" style={styles.list}>
    <FlatList
      data={useActiveTeamFolderIds()}
      keyExtractor={(folderId) => folderId}
      contentContainerStyle={styles.content}
      renderItem={({ item }) => (
        <FolderListItem
          folderId={item}
          isSelected={item === selectedId}
          onPress={() => select(item)}
        />
      )}
    />
  </ChoiceGroup>
);

interface FolderListItemProps {
  folderId: string;
  isSelected: boolean;
  onPress: () => void;
}

function FolderListItem({ folderId, isSelected, onPress }: FolderListItemProps) {
  const { themeColors } = useAppThemeDesign();
  const folder = useChannelById(folderId);
  const { userId } = useAuthState();
  const fetchUsers = useFolderUsersUpdater(folderId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed folder may have lost its users
  useEffect(() => fetchUsers(), [folder, fetchUsers]);
  // An id can be listed without a folder to be found for it. This return stands below the hooks,
  // since React needs the same hooks in the same order at each rendering.
  if (!folder) return null;

  // A folder channel with neither isCreator nor teamId gets the shared icon; with a teamId such as
  // 'team.1' it keeps the plain one.
  const isFromOthers = !folder.isCreator && isFolderChannel(folder) && !folder.teamId;
  const Icon = isFromOthers ? SharedFolderDynamicSvg : FolderDynamicSvg;
  // The user's own name is left out: of the user, A and B, "A, B" remains. With nobody else, or
  // before the users are known, the second line isn't drawn.
  const others = (folder.users ?? [])
    .filter((user) => user.userId !== userId)
    .map(({ displayName }) => displayName);
  const Tick = isSelected ? RadioOnSvg : RadioSvg;
  return (
    <Touchable
      role="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.item, { borderBottomColor: themeColors.border_3 }]}
    >
      <View style={styles.row}>
        <Icon fill={themeColors.fill_1} />
        <View style={styles.texts}>
          <ThemedText value={folder.name} numberOfLines={1} style={styles.name} />
          {others.length > 0 && (
            <ThemedText
              value={T('move-boards-modal-share-with', { users: others.join(', ') })}
              numberOfLines={1}
              style={[textStyles.small, { color: themeColors.fill_2 }]}
            />
          )}
        </View>
        <Tick fill={isSelected ? themeColors.plim_blue : themeColors.border_2} />
      </View>
    </Touchable>
  );
}

/**
 * The row has a fixed height, so that rows with and without a second line are equally tall.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingHorizontal: space.l, paddingVertical: space.xs },
  item: { paddingVertical: space.s, borderBottomWidth: 1 },
  row: { height: 40, flexDirection: 'row', alignItems: 'center', gap: space.s },
  texts: { flex: 1, marginRight: space.s, gap: space.hair },
  name: { ...textStyles.label, fontWeight: '500' },
});
