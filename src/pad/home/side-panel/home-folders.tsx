/*
 * Builds the side column: fixed channels on top, then the row for all folders, then the listed
 * folders as drop targets. Pressing a row sets the active channel in the store, from which the
 * rows also learn which of them is lit. The loading state and the number of folders decide what
 * fills an empty list and whether the first folder is offered for creation.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  AsyncStates,
  CustomChannelIds,
  isSearchChannel,
  SmartChannelIds,
  TeamRoles,
  useActiveTeam,
  useActiveTeamFolders,
  useChannelsState,
  useIsPlimSource,
  useSetActiveChannelId,
  useSortedFolderIds,
} from '#core';
import { useActiveChannelId } from '../../accessors';
import { getChannelName, T } from '../../i18n';
import { space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';
import {
  AddDynamicSvg,
  AddFolderDynamicSvg,
  DeleteDynamicSvg,
  FolderDynamicSvg,
  PrivateDynamicSvg,
  SearchDynamicSvg,
  SharedDynamicSvg,
  StarDynamicSvg,
  TemplateDynamicSvg,
} from '../../kit/icons';
import { DragList } from '../dragging';
import { useAreFoldersUnknown, useFoldersUntilListed } from '../folders/no-folders';
import { SkeletonFolderList } from '../skeletons/folder-list';
import { useNewFolder } from '../use-new-folder';
import { ChannelRow } from './channel-row';
import { FolderRow } from './folder-row';
import { useListedFolders } from './listed-folders';
import { SignInCard } from './sign-in-card';
import { ProfileRow } from './team-switcher';
import { FolderTourSteps } from './tour-steps';

/**
 * Shared by both sets of rows below, whose order is the order on the screen.
 */
const search = { id: SmartChannelIds.SEARCH, Icon: SearchDynamicSvg };
const own = { id: SmartChannelIds.PRIVATE_BOARDS, Icon: PrivateDynamicSvg };
const starred = { id: SmartChannelIds.STARRED_BOARDS, Icon: StarDynamicSvg };

const rowsOfService = [
  search,
  own,
  { id: SmartChannelIds.SHARED_WITH_ME, Icon: SharedDynamicSvg },
  starred,
  { id: SmartChannelIds.TEMPLATES, Icon: TemplateDynamicSvg },
  { id: SmartChannelIds.DELETED_BOARDS, Icon: DeleteDynamicSvg },
];
/** The device and drives keep only one's own boards. */
const rowsElsewhere = [search, own, starred];

/** Chooses what the boards beside it are: a list that is computed, all folders, or one of them. */
export function HomeFolders() {
  // While this is true the row for all folders is left out, so that nobody is invited to create a
  // first folder before it is known whether there are some.
  const isLoading = useChannelsState() === AsyncStates.PENDING;
  // The folders of the team, as opposed to those listed below. If this has entries and the list
  // has none, the hint about stars appears; if both are empty, nothing does.
  const folders = useActiveTeamFolders();
  const column = useRef<View>(null);
  useFoldersUntilListed();
  // The tour steps get a ref to this view. Without collapsable={false}, Android may flatten it
  // away and leave nothing to measure.
  return (
    <View ref={column} collapsable={false} style={styles.column}>
      <FolderTourSteps column={column} />
      <ProfileRow />
      <DragList
        data={useListedFolders()}
        keyExtractor={({ channelId }) => channelId}
        renderItem={({ item }) => <FolderRow folder={item} />}
        ListHeaderComponent={<Channels isLoading={isLoading} />}
        ListEmptyComponent={
          isLoading ? <SkeletonFolderList /> : folders.length > 0 ? <NoStarredFolder /> : null
        }
        ListFooterComponent={<SignInCard />}
        contentContainerStyle={styles.list}
      />
    </View>
  );
}

function Channels({ isLoading }: { isLoading: boolean }) {
  const { themeColors } = useAppThemeDesign();
  const { activeChannelId } = useActiveChannelId();
  const setActiveChannelId = useSetActiveChannelId();
  const rows = useIsPlimSource() ? rowsOfService : rowsElsewhere;
  const open = (id: string) => {
    // Pressing search from another list opens the recent boards, since there is no text yet;
    // ChannelRow lights the search row for them too. If results are already on the screen, the id
    // stays SEARCH and they are not replaced by the recent boards.
    const startsSearch = isSearchChannel(id) && !isSearchChannel(activeChannelId);
    setActiveChannelId(startsSearch ? SmartChannelIds.RECENT : id);
  };
  return (
    <View>
      {rows.map(({ id, Icon }) => (
        <ChannelRow
          key={id}
          id={id}
          label={getChannelName(id)}
          LeftSource={Icon}
          onItemClick={open}
        />
      ))}
      <View style={[styles.divider, { backgroundColor: themeColors.background_10 }]} />
      {!isLoading && <AllFolders onOpen={open} />}
    </View>
  );
}

/** Leads to all folders; while there is none, it makes the first one. */
function AllFolders({ onOpen }: { onOpen: (id: string) => void }) {
  const { isWorkspace, role } = useActiveTeam();
  const hasFolders = useActiveTeamFolders().length > 0;
  const count = useSortedFolderIds().length;
  const newFolder = useNewFolder();
  // The role counts only in a workspace; elsewhere even a guest role does not prevent creating
  // folders.
  const canCreate = !isWorkspace || role !== TeamRoles.GUEST;
  // The page of all folders tells of the failure, and lists them again.
  const areUnknown = useAreFoldersUnknown();
  // Having no folders is not enough: after a failed listing there may be some that are not known,
  // so the usual row stays and leads to the page where they can be listed again. Guests of a
  // workspace get that row too, with a count of 0.
  if (!hasFolders && !areUnknown && canCreate) {
    // This id stands for no channel. Pressing the row calls newFolder instead of onOpen, so the id
    // does not become the active channel.
    return (
      <ChannelRow
        id="create_folder"
        label={T('home-folder-create-folder')}
        LeftSource={AddFolderDynamicSvg}
        onItemClick={newFolder}
      />
    );
  }
  // Without the right to create, the three props for the right side are not passed, and ChannelRow
  // draws no plus button.
  return (
    <ChannelRow
      id={CustomChannelIds.ALL_FOLDERS}
      label={T('home-folder-all-folder', { count })}
      LeftSource={FolderDynamicSvg}
      onItemClick={onOpen}
      {...(canCreate && {
        RightSource: AddDynamicSvg,
        rightLabel: T('home-folder-create-folder'),
        onRightIconClick: newFolder,
      })}
    />
  );
}

/**
 * Shown when the team has folders but none of them is in the list, so the space below the rows is
 * explained rather than blank.
 */
function NoStarredFolder() {
  const { themeColors } = useAppThemeDesign();
  return (
    <ThemedText
      value={T('home-folder-no-star-info')}
      style={[styles.hint, { color: themeColors.fill_2 }]}
    />
  );
}

/** Under the names of the rows. */
const HINT_INDENT = 60;

/**
 * The list already pads its content by space.xs, so the hint subtracts that from its margin and
 * starts exactly 60 from the edge of the list.
 */
const styles = StyleSheet.create({
  column: { flex: 1 },
  list: { paddingHorizontal: space.xs, paddingBottom: space.l },
  divider: { height: 2, marginVertical: space.xs },
  hint: {
    ...textStyles.note,
    fontStyle: 'italic',
    marginLeft: HINT_INDENT - space.xs,
    marginTop: space.xs,
  },
});
