import { type AppState, isActiveWorkspaceWritable, isPlimSource } from '#core';
import { T } from '../../i18n';

/** Why somebody who is a guest of the workspace could make nothing there; another try wouldn't help. */
export const guestRefusal = (state: AppState): string | undefined =>
  isPlimSource(state.source.source) && !isActiveWorkspaceWritable(state)
    ? T('toast-guest-may-not-add')
    : undefined;
