/*
 * Checks which requests the API sends for a given call, not what it makes of the answers. A table
 * pairs each call with the expected methods and paths, and `requestsOf` records them through a
 * stubbed `fetch` that always answers with status 500. Calls with several steps thus also show
 * whether they stop or go on after a failure.
 */
import { expect, test, vi } from 'vitest';
import { prodServerConfig } from '../../base/server/server-config';
import { PlimApi } from '../plim-api';

/**
 * One instance serves all the cases. Its production configuration merely shapes the URLs, as the
 * stub replaces `fetch` during a call.
 */
const api = new PlimApi(prodServerConfig, {}, {});
/**
 * `team.1` stands for a workspace and `plim.1` for the personal space; the same channel leads to
 * different paths for the two.
 */
const team = { teamId: 'team.1' };
const personal = { teamId: 'plim.1' };
const boardIds = ['a', 'b'];

/** The requests that a call sends, whatever becomes of it. */
async function requestsOf(call: () => Promise<unknown>): Promise<string[]> {
  // A new `Response` is made per request, because a body can be read just once.
  const fetch = vi.fn(async () => new Response('{}', { status: 500 }));
  vi.stubGlobal('fetch', fetch);
  // The 500 is expected to make calls reject, so the rejection is swallowed. Awaiting the call
  // before the stub is removed keeps its later requests from reaching the real `fetch`.
  await call().catch(() => {});
  vi.unstubAllGlobals();
  // Keeps what follows `/v1`, or the whole URL if that is absent, and decodes it so that lists
  // read as `a,b`. The cast is needed because the stub declares no parameters, which leaves its
  // recorded calls typed without arguments.
  return (fetch.mock.calls as unknown as [url: string, init: RequestInit][]).map(
    ([url, { method }]) => `${method} ${decodeURIComponent(url.split('/v1')[1] ?? url)}`,
  );
}

// Each row holds a title, a call and its requests in order. An empty list means that nothing may
// be sent, as for a change of type alone. In the frame case `skip: true` describes the present
// state, so the expected request is `unskip`. The two `updateBoard` rows with `limitShareByDomain`
// expect a single request, since the failed first step must prevent the second; sharing a folder
// expects two, one per user, despite the failure.
test.each<[string, () => Promise<unknown>, string[]]>([
  [
    'recent boards, whatever the team',
    () => api.listBoards({ channelId: 'smart.RECENT', ...team }),
    ['GET /boards/recent'],
  ],
  [
    'the trash of a workspace',
    () => api.listBoards({ channelId: 'smart.DELETED_BOARDS', ...team }),
    ['GET /boards/team/team.1/boards/private?deleted=true'],
  ],
  [
    'all boards of a workspace',
    () => api.listBoards({ channelId: 'smart.ALL_BOARDS', ...team }),
    ['GET /boards/team/team.1/boards/all?deleted=false'],
  ],
  [
    'the personal trash',
    () => api.listBoards({ channelId: 'smart.DELETED_BOARDS', ...personal }),
    ['GET /boards?channel_id=smart.DELETED_BOARDS&team_id=plim.1'],
  ],
  [
    'a new template of a workspace, even in a folder',
    () => api.createBoard({ channelId: 'smart.TEMPLATES', folderId: 'f', ...team }),
    ['POST /boards/team/team.1/templates'],
  ],
  [
    'a new board in a folder of a workspace',
    () => api.createBoard({ folderId: 'f', ...team }),
    ['POST /boards/team/team.1/folder/f/boards'],
  ],
  [
    'a new personal board without a name',
    () => api.createBoard({ folderId: 'f' }),
    ['POST /boards?folder_id=f'],
  ],
  [
    'copies into a workspace, one by one',
    () => api.cloneBoards({ boardIds, ...team }),
    ['POST /boards/board/a/clone-to/team/team.1', 'POST /boards/board/b/clone-to/team/team.1'],
  ],
  [
    'deleting what others shared',
    () => api.deleteBoards({ boardIds, channelId: 'smart.SHARED_WITH_ME', ...team }),
    ['DELETE /boards'],
  ],
  [
    'emptying the trash of a workspace',
    () => api.deleteBoards({ boardIds, channelId: 'smart.DELETED_BOARDS', ...team }),
    ['DELETE /boards/team/team.1/boards/hard-delete?board_ids=a,b'],
  ],
  [
    'deleting templates of a workspace',
    () => api.deleteBoards({ boardIds, channelId: 'smart.TEMPLATES', ...team }),
    ['DELETE /boards/team/team.1/templates?template_ids=a,b'],
  ],
  [
    'a board that can’t be limited to a domain, which then doesn’t open to it',
    () => api.updateBoard({ boardId: 'a', shareType: 'public_edit', limitShareByDomain: 'on' }),
    ['PUT /boards/private/a/limit_share_by_domain/on'],
  ],
  [
    'a board that can’t be closed, which then stays limited',
    () => api.updateBoard({ boardId: 'a', shareType: 'private', limitShareByDomain: 'off' }),
    ['PUT /boards'],
  ],
  ['a change of type alone', () => api.updateBoard({ boardId: 'a', boardType: 'normal' }), []],
  [
    'a frame that is skipped now',
    () => api.toggleFrameSkip({ boardId: 'a', pageId: 'p', frameId: 'f', skip: true }),
    ['PUT /attachments/board/a/page/p/frame/f/unskip'],
  ],
  [
    'sharing a folder goes on after a failure',
    () => api.shareFolderToUsers({ folderId: 'f', userIds: ['1', '2'], permission: 'read' }),
    ['POST /folders/folder/f/share', 'POST /folders/folder/f/share'],
  ],
])('%s', async (_, call, requests) => {
  // Comparing whole arrays also catches an extra, a missing or a reordered request.
  expect(await requestsOf(call)).toEqual(requests);
});
