/*
 * Sets or clears the star of a folder, with words for failure only.
 */
import { askFor } from '#common/ask-for';
import { actions, type ChannelInfo, makePerformer, type Performing } from '#core';
import { T } from '../../i18n';

/** Gives the folder a star, or takes it away. */
export function starFolder(
  store: Performing,
  { channelId, name: boardName }: ChannelInfo,
  isStarred: boolean,
): void {
  // Here `isStarred` is the state that is wanted, not the present one: a folder without a star is
  // passed as true and fails with `toast-star-failed`.
  askFor(store, actions.channel.sagaToggleFolderStar(channelId, isStarred), {
    failed: T(isStarred ? 'toast-star-failed' : 'toast-unstar-failed', { boardName }),
  });
}

export const toggleFolderStar = (store: Performing, folder: ChannelInfo): void =>
  starFolder(store, folder, !folder.isStarred);

export const useToggleFolderStar = makePerformer(toggleFolderStar);
