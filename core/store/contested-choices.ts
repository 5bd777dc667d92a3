import type { PageFrame } from '../model/frames/page-frame';
import { channel } from './actions/channel';
import { quill } from './actions/quill';
import type { Change } from './optimistic-updates';

// What a quick user chooses anew while the service still tells of the choice before, as `asyncStateManager`
// takes it.

const change = <Payload extends unknown[]>(
  key: string,
  action: Change<Payload>['action'],
  ...params: Payload
): Change<Payload> => ({ action, key, params });

export const starOfFolder = (folderId: string, isStarred: boolean) =>
  change(folderId, channel.setFolderStar, folderId, isStarred);

/** Every page has an overview of the same identifier. */
const nameOf = (pageId: string, { frameId }: Pick<PageFrame, 'frameId'>) => `${pageId} ${frameId}`;

export const skippingOf = (pageId: string, frame: Pick<PageFrame, 'frameId' | 'skip'>) =>
  change(nameOf(pageId, frame), quill.toggleFrameSkip, pageId, frame.frameId, frame.skip);

export const effectOf = (
  pageId: string,
  frame: Pick<PageFrame, 'frameId' | 'effect' | 'direction'>,
) => {
  const { frameId, effect, direction } = frame;
  return change(nameOf(pageId, frame), quill.setFrameEffect, pageId, frameId, effect, direction);
};
