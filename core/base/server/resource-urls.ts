/*
 * Builds the addresses of pictures, files and QR codes on the REST base of the server environment
 * that is current at the call. An address made before a switch of the environment therefore keeps
 * the old base.
 */
import { makeQuery } from './query';
import { getServerConfig } from './server-config';

export function getAvatarImageUrl(userId: string): string {
  return `${getServerConfig().restBaseUrl}/users/avatar?user_id=${userId}`;
}

export function getImageUri(boardId: string, fileId: string, scaleDenom?: number): string {
  if (!fileId) return '';
  const query = new Map([
    ['file_id', fileId],
    ['board_id', boardId],
  ]);
  // A scale of 0 is left out just like a missing one.
  if (scaleDenom) query.set('scale_denom', String(scaleDenom));
  return `${getServerConfig().restBaseUrl}/files/file${makeQuery(query)}`;
}

export function getOriginalImageUri(boardId: string, fileId: string): string {
  return fileId ? `${getServerConfig().restBaseUrl}/files/board/${boardId}/file/${fileId}` : '';
}

/** The stamp makes a picture that changed load again. */
export function getLassoImageUrl(
  boardId: string,
  pageId: string,
  imageId: string,
  stamp?: number | string,
): string {
  const { restBaseUrl } = getServerConfig();
  const address = `${restBaseUrl}/pages/lasso?board_id=${boardId}&page_id=${pageId}&image_id=${imageId}`;
  // An empty or zero stamp gives the plain address, which may be served from a cache.
  return stamp ? `${address}&t=${stamp}` : address;
}

export function getWeChatMiniQRCode(scene: string): string {
  return `${getServerConfig().restBaseUrl}/oauth/qrcode/wechat-mini?scene=${scene}`;
}
