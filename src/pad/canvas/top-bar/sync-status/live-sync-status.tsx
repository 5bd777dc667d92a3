import { makeReader, SyncStatuses } from '#core';
import { T } from '../../../i18n';
import { SyncedDynamicSvg, UnsyncedDynamicSvg } from '../../../kit/icons';
import { StatusMark } from './status-mark';
import { useIsNews } from './use-is-news';

const useSyncStatus = makeReader(({ ui }) => ui.syncStatus);

const icons = {
  [SyncStatuses.Normal]: SyncedDynamicSvg,
  [SyncStatuses.Delayed]: undefined,
  [SyncStatuses.Disconnected]: UnsyncedDynamicSvg,
};

/** Of a board on the service. That all is well is told for a moment only. */
export function LiveSyncStatus() {
  const status = useSyncStatus();
  const isNews = useIsNews(status, status === SyncStatuses.Normal ? 2000 : undefined);
  if (!isNews) return null;
  return <StatusMark Icon={icons[status]} text={T('sync-status', { id: status })} />;
}
