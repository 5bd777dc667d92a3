import type { FrameRef } from '#core';

/** Every page has a frame "overview": only together with its page a frame's id says which it is. */
const BETWEEN = '&&';

export const keyOfFrame = (pageId: string, frameId: string) => `${pageId}${BETWEEN}${frameId}`;

export function frameOfKey(key: string): FrameRef {
  const [pageId = '', frameId = ''] = key.split(BETWEEN);
  return { pageId, frameId };
}
