/*
 * Puts home together: the top bar above, the side panel and the content next to each other below,
 * all inside the root for dragging boards. The active channel decides whether the content is the
 * list of folders or a grid of boards.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { isAllFolderChannel } from '#core';
import { useActiveChannelId } from '../accessors';
import { useAppThemeDesign } from '../kit';
import { BoardGridPage } from './boards';
import { BoardDragRoot } from './dragging';
import { FolderListPage, type FolderListPlace } from './folders';
import { HomeSidePanel } from './side-panel';
import { HomeTopBar } from './top-bar';

/** The boards to choose from. It stays while it is hidden, so that the user returns to where they were. */
export function Home({ isShown }: { isShown: boolean }) {
  const { themeStyles } = useAppThemeDesign();
  // The hidden style comes last so that its display wins. The tree stays mounted and keeps its
  // state.
  return (
    <BoardDragRoot
      rootVisible={isShown}
      style={[StyleSheet.absoluteFill, themeStyles.basic, !isShown && styles.hidden]}
    >
      <HomeTopBar />
      <View style={styles.content}>
        <HomeSidePanel />
        <HomeRightContent />
      </View>
    </BoardDragRoot>
  );
}

function HomeRightContent() {
  const { activeChannelId } = useActiveChannelId();
  // Kept here because FolderListPage unmounts when another channel becomes active. The ref
  // outlives it and is handed to the next one.
  const placeInFolders = useRef<FolderListPlace>(null);
  if (isAllFolderChannel(activeChannelId)) return <FolderListPage place={placeInFolders} />;
  return <BoardGridPage />;
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  content: { flex: 1, flexDirection: 'row' },
});
