/*
 * Draws what stands in the share dialog, for the open board or for a folder, in one common frame:
 * the title, the people, then the quick ways to share. Which of the two it is depends on whether a
 * folder was given. Both follow live data: the board is the active one, and the folder is looked
 * up again by its id. A folder that can no longer be found asks for the dialog to be closed and
 * draws nothing meanwhile.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type ChannelInfo,
  FolderShareTypes,
  isSmartChannels,
  useChannelById,
  useIsActiveWorkspace,
} from '#core';
import { useActiveBoard } from '../../accessors';
import { T } from '../../i18n';
import { Container, Header, space } from '../../kit';
import { BoardQuickShare, FolderQuickShare } from './link/quick-share';
import { useCollaboratorUsers } from './people/board-people';
import { BoardShareContent, FolderShareContent } from './people/share-content';
import type { JoinCodeInfo } from './share-data';
import { useShareSheetOfBoard } from './share-sheet';

interface ShareModalBodyProps {
  /** What is shared, unless it is the open board. */
  folder?: ChannelInfo;
  lastRequestCodeInfo: JoinCodeInfo | null;
  onRequestClose: () => void;
}

export function ShareModalBody({ folder, lastRequestCodeInfo, ...rest }: ShareModalBodyProps) {
  useShareSheetOfBoard();
  return folder ? (
    <FolderBody folder={folder} {...rest} />
  ) : (
    <BoardBody lastRequestCodeInfo={lastRequestCodeInfo} {...rest} />
  );
}

function BoardBody({ lastRequestCodeInfo, onRequestClose }: Omit<ShareModalBodyProps, 'folder'>) {
  const { activeBoard } = useActiveBoard();
  // Neither value means anything: an invitation flips it, so that useCollaboratorUsers gets
  // another key than before.
  const [refreshKey, setRefreshKey] = useState(false);
  const people = useCollaboratorUsers(refreshKey);
  // Undefined without a folder. The find below also turns a type that FolderShareTypes doesn't
  // have into undefined.
  const folderType = people.folderCollaborator?.shareType;
  return (
    <Frame
      name={activeBoard.boardName}
      onRequestClose={onRequestClose}
      people={<BoardShareContent people={people} onInvited={() => setRefreshKey((key) => !key)} />}
    >
      <BoardQuickShare
        folderType={Object.values(FolderShareTypes).find((type) => type === folderType)}
        lastRequestCodeInfo={lastRequestCodeInfo}
      />
    </Frame>
  );
}

type FolderBodyProps = { folder: ChannelInfo } & Pick<ShareModalBodyProps, 'onRequestClose'>;

function FolderBody({ folder: given, onRequestClose }: FolderBodyProps) {
  const isWorkspace = useIsActiveWorkspace();
  // Its sharing may change while the dialog is open, or others may take it from the user's sight.
  const folder = useChannelById(given.channelId);
  // As a const this also narrows the folder for the lines after the early return.
  const isNoFolder = !folder || isSmartChannels(folder);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is asked once
  useEffect(() => {
    if (isNoFolder) onRequestClose();
  }, [isNoFolder]);
  // The effect runs after drawing, so at least one render gets here without a folder.
  if (isNoFolder) return null;
  return (
    <Frame
      name={folder.name}
      onRequestClose={onRequestClose}
      people={<FolderShareContent folder={folder} onRequestClose={onRequestClose} />}
    >
      {isWorkspace && <FolderQuickShare folder={folder} />}
    </Frame>
  );
}

interface FrameProps {
  name?: string;
  people: ReactNode;
  children: ReactNode;
  onRequestClose: () => void;
}

function Frame({ name, people, children, onRequestClose }: FrameProps) {
  /** Above the keyboard stands all that has to do with typing. */
  const end = useRef<View>(null);
  // An empty name takes the default title too, hence || in it. React Native may leave out a view
  // that draws nothing; collapsable={false} keeps the one that the ref needs.
  return (
    <Container keyboardAvoid keyboardAvoidRef={end} contentContainerStyle={styles.box}>
      <Header
        title={T('share-modal-title', { name: name || T('default-untitled') })}
        onRequestClose={onRequestClose}
      />
      {people}
      <View ref={end} collapsable={false} />
      {children}
    </Container>
  );
}

const styles = StyleSheet.create({ box: { width: 540, paddingBottom: space.xl } });
