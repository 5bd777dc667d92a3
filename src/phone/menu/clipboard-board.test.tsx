/*
 * Runs `joinByClipboard` with a faked clipboard and a faked answer of the service, then looks at
 * which scene is current. In the second case another page opens while the request is under way.
 */
import { expect, test, vi } from 'vitest';
import { getApi, getServerConfig, IdleBoard } from '#core';
import { installModules } from '../../../host/testing';
import { installPhone, startPages } from '../testing/phone';

await installPhone();
const { router } = await import('../router');
await startPages();
const { joinByClipboard } = await import('./clipboard-board');

test.each([
  ['is offered to who waits for it', 'HomePage', 'OpenBoardAlert'],
  ['covers nothing that was opened meanwhile', 'AboutPlimPage', 'AboutPlimPage'],
] as const)('the board of a copied link %s', async (_, meanwhile, current) => {
  const getString = async () => `${getServerConfig().domain}/smart.SHARED_WITH_ME/b`;
  installModules({ Clipboard: { getString, setString: () => {} } });
  router.replace('HomePage', {});
  // Pushing from within the answer puts the change of page between the request and the check of
  // the current scene.
  vi.spyOn(getApi(), 'getBoardByIds').mockImplementation(async () => {
    if (meanwhile !== 'HomePage') router.push(meanwhile);
    return { boards: [{ ...IdleBoard, boardId: 'b' }] };
  });
  await joinByClipboard();
  expect(router.currentScene).toBe(current);
  router.pop();
});
