import { createHmac } from 'node:crypto';
import * as pb from '#protocol';
import { NOBODY } from '../records/pinned';
import type { World } from '../records/world';

/** Devices give the pages of a file names of their own, and may change their frames. */
function signatureOf({ signingKey }: World, attachments: pb.PageAttachments): string {
  const pinned = new pb.PageAttachments()
    .setThreadsList(attachments.getThreadsList())
    .setStickersList(attachments.getStickersList());
  return createHmac('sha256', signingKey).update(pinned.serializeBinary()).digest('hex');
}

/** For files, which anybody can write. */
export const signed = (world: World, attachments: pb.PageAttachments) =>
  attachments.setSignature(signatureOf(world, attachments));

/** What a file says, without the authors unless the service has said so itself. */
export function believable(world: World, attachments: pb.PageAttachments): pb.PageAttachments {
  if (attachments.getSignature() === signatureOf(world, attachments)) return attachments;
  const threads = attachments.getThreadsList();
  const comments = threads.flatMap((thread) => thread.getCommentsList());
  for (const each of [...threads, ...comments, ...attachments.getStickersList()]) {
    each.setCreator(NOBODY);
  }
  return attachments;
}
