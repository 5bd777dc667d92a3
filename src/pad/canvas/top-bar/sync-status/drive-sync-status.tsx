/*
 * Shows how the saving to a cloud drive stands, while that is news.
 */
import { isDriveSource, useDriveSyncState } from '#core';
import { useActiveBoard } from '../../../accessors';
import { T } from '../../../i18n';
import { SyncedDynamicSvg, UnsyncedDynamicSvg } from '../../../kit/icons';
import { StatusMark } from './status-mark';
import { useIsNews } from './use-is-news';

/**
 * A state without an entry shows nothing. The key of 'pending' counts although its icon is
 * undefined, so that state shows text alone.
 */
const icons = {
  dirty: UnsyncedDynamicSvg,
  pending: undefined,
  done: SyncedDynamicSvg,
  failed: UnsyncedDynamicSvg,
  full: UnsyncedDynamicSvg,
};

const isTold = (state: string): state is keyof typeof icons => Object.hasOwn(icons, state);

/** Of a board whose file lies on a cloud drive. */
export function DriveSyncStatus() {
  const state = useDriveSyncState();
  const { source } = useActiveBoard().activeBoard;
  // Only 'done' is given a time, 5000; the other states pass none.
  const isNews = useIsNews(state, state === 'done' ? 5000 : undefined);
  if (!isNews || !isTold(state) || !isDriveSource(source)) return null;
  return <StatusMark Icon={icons[state]} text={T('drive-sync-status', { id: state, source })} />;
}
