import { isDriveSource, makePerformer, type Performing } from '#core';
import { showToast } from '../../kit';

/** Drives take their time, so they alone are told of when something begins. */
export function showDriveToast({ getState }: Pick<Performing, 'getState'>, text: string): void {
  if (isDriveSource(getState().source.source)) showToast(text);
}

const useShowDriveToast = makePerformer(showDriveToast);
export const useDriveToasts = () => ({ showDriveToast: useShowDriveToast() });
