import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { isAllFolderChannel, useActiveBoardId, useIsHomeVisible } from '#core';
import { plimModule } from '#native/plim';
import { type InitialDataRef, useActiveChannelId, useLinkedBoards } from '../accessors';
import { useAppThemeDesign } from '../kit';
import { BoardGridPage } from './boards';
import { BoardDragRoot } from './dragging';
import { FolderListPage } from './folders';
import { OpenBoard } from './open-board';
import { HomeSidePanel } from './side-panel';
import { HomeTopBar } from './top-bar';

/** The open board, and over it the boards to choose from. */
export function HomePage({ initialDataRef }: { initialDataRef: InitialDataRef }) {
  const isHomeVisible = useIsHomeVisible();
  const isBoardOpen = useActiveBoardId() !== '';
  useLinkedBoards(initialDataRef);
  useEffect(() => plimModule.hideSplashAnimation(true), []);
  const isHomeShown = isHomeVisible || !isBoardOpen;
  return (
    <>
      {!isHomeShown && <OpenBoard />}
      <Home isShown={isHomeShown} />
    </>
  );
}

/** Stays while it is hidden, so that the user returns to where they were. */
function Home({ isShown }: { isShown: boolean }) {
  const { themeStyles } = useAppThemeDesign();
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

const HomeRightContent = () =>
  isAllFolderChannel(useActiveChannelId().activeChannelId) ? <FolderListPage /> : <BoardGridPage />;

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  content: { flex: 1, flexDirection: 'row' },
});
