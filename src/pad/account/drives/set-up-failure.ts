import { Log, TaskError } from '#core';
import { T } from '../../i18n';
import { showToast } from '../../kit';

/** Whoever refused a drive, or closed the page that asked for consent, knows why it is not there. */
const isWanted = (error: unknown): boolean =>
  !error || error === 'cancel' || (error instanceof TaskError && error.isCanceled);

export function tellSetUpFailure(error: unknown): void {
  Log.info('The drive cannot be set up: ', error);
  if (!isWanted(error)) showToast(T('toast-drive-set-up-failed'));
}
