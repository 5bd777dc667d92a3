import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  isFolderChannel,
  isPlimSource,
  isSearchChannel,
  isSharedChannel,
  isStarredChannel,
  isTrashChannel,
  NetStatuses,
  useActiveSource,
} from '#core';
import { useActiveChannel, useNetStatus } from '../../accessors';
import { T } from '../../i18n';
import { Button, space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';
import { CreateBoardButton } from '../create-board-button';
import { StarredIllustration } from './starred-illustration';

interface BoardEmptyPageProps {
  /** What was searched for. */
  searchText: string;
  /** The boards could not be loaded. */
  hasFailed: boolean;
  onTryAgain: () => void;
}

type Type = 'shared' | 'search' | 'starred' | 'trash' | 'folder' | 'workspace';

function useType(): Type {
  const channel = useActiveChannel();
  const id = channel?.channelId;
  if (isSharedChannel(id)) return 'shared';
  if (isSearchChannel(id)) return 'search';
  if (isStarredChannel(id)) return 'starred';
  if (isTrashChannel(id)) return 'trash';
  return isFolderChannel(channel) ? 'folder' : 'workspace';
}

/** Without the network, an empty list says nothing about what the user has. */
function useIsOffline(): boolean {
  const { netStatus } = useNetStatus();
  return isPlimSource(useActiveSource()) && netStatus !== NetStatuses.Valid;
}

export function BoardEmptyPage({ searchText, hasFailed, onTryAgain }: BoardEmptyPageProps) {
  const type = useType();
  const isOffline = useIsOffline();
  if (isOffline) {
    return <Notice title={T('home-boards-offline-title')} info={T('home-boards-offline-info')} />;
  }
  if (hasFailed) {
    return (
      <Notice title={T('home-boards-failed-title')} info={T('home-boards-failed-info')}>
        <Button kind="quiet" text={T('home-boards-retry')} onPress={onTryAgain} />
      </Notice>
    );
  }
  return (
    <Notice
      title={T('empty-page', { type, id: 'title', searchText })}
      info={T('empty-page', { type, id: 'info', searchText })}
    >
      {(type === 'folder' || type === 'workspace') && <CreateBoardButton />}
      {type === 'starred' && <StarredIllustration />}
    </Notice>
  );
}

interface NoticeProps {
  title: string;
  info: string;
  children?: ReactNode;
}

function Notice({ title, info, children }: NoticeProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <View aria-live="polite" style={styles.page}>
      <ThemedText role="heading" value={title} style={[styles.text, textStyles.title]} />
      <ThemedText
        value={info}
        style={[styles.text, textStyles.body, { color: themeColors.fill_2 }]}
      />
      {children && <View style={styles.below}>{children}</View>}
    </View>
  );
}

const FROM_TOP = 60;

const styles = StyleSheet.create({
  page: { paddingTop: FROM_TOP, alignItems: 'center', gap: space.xs },
  text: { maxWidth: 480, textAlign: 'center' },
  below: { marginTop: space.l },
});
