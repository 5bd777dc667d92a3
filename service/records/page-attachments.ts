import * as pb from '#protocol';
import { stickerInfo, threadInfo } from './annotation-messages';
import { frameInfo } from './frame-message';
import type { Page } from './pages';

/** All that is pinned to a page, as it stands in messages and board files. */
export const pageAttachments = (page: Page): pb.PageAttachments =>
  new pb.PageAttachments()
    .setPageId(page.id)
    .setThreadsList(page.threads.map(threadInfo))
    .setStickersList(page.stickers.map(stickerInfo))
    .setFramesList(page.frames.map(frameInfo));
