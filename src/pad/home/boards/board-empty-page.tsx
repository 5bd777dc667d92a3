/*
 * Chooses what stands on the page when a channel has no boards to show. Being offline comes first,
 * then a failed load, and only then the text for the kind of channel, which useType works out from
 * the active one.
 */
import {
  isFolderChannel,
  isSearchChannel,
  isSharedChannel,
  isStarredChannel,
  isTrashChannel,
} from '#core';
import { useActiveChannel } from '../../accessors';
import { T } from '../../i18n';
import { CreateBoardButton } from '../create-board-button';
import { FailureNotice, OfflineNotice, PageNotice, useIsOffline } from '../page-notice';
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
  // What no test above has claimed ends here, so 'workspace' also covers channels of no special
  // kind. This test takes the whole channel, not just its id.
  return isFolderChannel(channel) ? 'folder' : 'workspace';
}

export function BoardEmptyPage({ searchText, hasFailed, onTryAgain }: BoardEmptyPageProps) {
  const type = useType();
  const isOffline = useIsOffline();
  // Must stay ahead of the failure below: while offline, a failed load shows this notice, which is
  // given no way to try again.
  if (isOffline) {
    return <OfflineNotice />;
  }
  if (hasFailed) {
    return <FailureNotice title={T('home-boards-failed-title')} onTryAgain={onTryAgain} />;
  }
  return (
    <PageNotice
      title={T('empty-page', { type, id: 'title', searchText })}
      info={T('empty-page', { type, id: 'info', searchText })}
    >
      {(type === 'folder' || type === 'workspace') && <CreateBoardButton />}
      {type === 'starred' && <StarredIllustration />}
    </PageNotice>
  );
}
